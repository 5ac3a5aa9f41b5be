// The texts of a language, and its letters. Which language it is: Settings.Language.cpp.
#include "game/localization/Localizer.h"

#include "engine/content/Resources.h"
#include "engine/content/TextAsset.h"
#include "engine/core/App.h"
#include "engine/http/Web.h"
#include "engine/text/Trim.h"
#include "engine/text/Utf8.h"
#include "engine/ui2d/Ui2dFont.h"
#include "engine/value/Json.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/JsonNumbers.h"
#include "game/data/options/GameData.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/localization/LocalizationFontAgent.h"
#include "game/net/server/HttpManager.h"
#include "game/ui/MessageBox.h"

namespace game {

using namespace engine;

namespace {

using LocalizationLanguage = Localizer::LocalizationLanguage;

constexpr const char* BUNDLE = "common/localization";

/// By the value of the language: how the server's files are named.
constexpr const char* SERVER_CODES[] = {"", "ru", "en", "de", "fr", "cn", "it", "es", "kr", "vn", "jp"};

// Goes on behind the inserted text, so a replacement that contains `what` is not replaced again
// and the loop ends. `what` must not be empty.
void Replace(std::string& text, std::string_view what, std::string_view with) {
    for (std::size_t at = 0; (at = text.find(what, at)) != std::string::npos; at += with.size()) {
        text.replace(at, what.size(), with);
    }
}

/// Files write a line break as a backslash.
std::string Readable(std::string text) {
    std::ranges::replace(text, '\\', '\n');
    return std::string(Trimmed(text));
}

} // namespace

// --- Texts

std::string Localizer::Find(std::string_view key) {
    // Lookups before the first dictionary is in place give an empty text and an error in the log,
    // as unknown keys do.
    if (!*loaded) {
        Log::Error("Localization is not loaded. Trying to get value for key '{}'", key);
        return {};
    }
    // These two cases give an empty text without an error in the log.
    if (key.empty() || key == "scnt_zgm_tutorial") return {};
    const auto found = locDictionary->find(key);
    // A key whose text is empty counts as not found here, although ContainsKey says yes to it.
    if (found != locDictionary->end() && !found->second.empty()) return found->second;
    Log::Error("Localization: key '{}' not found.", key);
    return {};
}

std::string Localizer::Fill(std::string text, std::span<const std::string> parameters) {
    int place = 0;
    // The place in the list is the number in the text: "%%0 has %%1" with "Bob" and "3" becomes
    // "Bob has 3". A place without a parameter stays as it is.
    for (const std::string& parameter : parameters) Replace(text, fmt::format("%%{}", place++), parameter);
    return text;
}

std::string Localizer::ToText(const FormatArgument& parameter) {
    // The invariant culture keeps numbers in texts independent of the device's regional settings.
    return FormatText(Culture::Invariant(), "{0}", std::span(&parameter, 1));
}

// Unlike Find, this logs nothing, so callers can test a key before they choose another text, as
// KeyRemapItem does.
bool Localizer::ContainsKey(std::string_view key) { return *instance && *loaded && locDictionary->contains(key); }

// Reads "key=text" lines. A line that doesn't fit is logged and skipped, so one bad line doesn't
// cost the rest of the file.
Localizer::Dictionary Localizer::ParseDictionary(std::string_view file, LocalizationLanguage language) {
    Dictionary dictionary;
    while (!file.empty()) {
        const std::size_t end = std::min(file.find('\n'), file.size());
        const std::string_view line = file.substr(0, end);
        // Without a line break at the end of the file, end + 1 would pass the size; the limit
        // leaves an empty view, which ends the loop.
        file.remove_prefix(std::min(end + 1, file.size()));
        // Skips lines of fewer than two bytes and comments, also where the '#' comes right after
        // the piece that Cut takes from the front.
        if (line.size() < 2 || line[0] == '#' || line.substr(Cut(line, 1).size()).starts_with('#')) continue;

        const std::size_t equals = line.find('=');
        if (equals == std::string_view::npos) {
            if (!Trimmed(line).empty())
                Log::Error("Localization loading error ({}): line = {}", NameOf(language), line);
            continue;
        }
        const std::string_view rest = line.substr(equals + 1);
        const std::string key(Trimmed(line.substr(0, equals)));
        // The text ends at a second '=', so "lblPlay = Play = note" gives "Play" for "lblPlay".
        // try_emplace keeps the first text of a repeated key, and the later one is only logged.
        if (!dictionary.try_emplace(key, Readable(std::string(rest.substr(0, rest.find('='))))).second) {
            Log::Error("Localization key {} already exists in file {}.txt", key, NameOf(language));
        }
    }
    return dictionary;
}

// --- Languages

LocalizationLanguage Localizer::Language() { return *instance ? (*instance)->language : LocalizationLanguage::English; }

// Language() gives the new language at once, while the old texts stay in use until
// LoadDictionaryAsync has finished. Undefined stands for the default language.
void Localizer::SetLanguage(LocalizationLanguage newLanguage) {
    if (!*instance || newLanguage == (*instance)->language) return;
    (*instance)->language = newLanguage == LocalizationLanguage::Undefined ? GetDefaultLanguage() : newLanguage;
    StartTask((*instance)->LoadDictionaryAsync());
}

bool Localizer::IsAsianFont(LocalizationLanguage language) {
    return language == LocalizationLanguage::Chinese || language == LocalizationLanguage::Korean ||
           language == LocalizationLanguage::Vietnamese || language == LocalizationLanguage::Japanese;
}

std::string Localizer::FontPath(LocalizationLanguage language) {
    // Each of these languages has a font of its own; the others share one for each interface. A
    // change from English to German thus keeps the path, and LoadFont has nothing to do.
    if (IsAsianFont(language)) return "Common/Fonts/fnt" + NameOf(language);
    return NameOf(GameData::CurInterface()) + "/Fonts/fntShare";
}

// --- The service

void Localizer::OnCreated() {
    if (!ClaimInstance()) return;
    if (*loaded) return;
    language = GetDefaultLanguage();
    StartTask(LoadDictionaryAsync());
}

void Localizer::OnDestroyed() { ReleaseInstance(); }

Task<> Localizer::LoadDictionaryAsync() {
    // The language can change during each wait below. This copy names the one being loaded, and
    // the comparisons with `language` reveal that the load is outdated.
    LocalizationLanguage loading = language;
    auto file = StartTask(AssetBundleManager::LoadAssetAsync<TextAsset>(BUNDLE, NameOf(loading)));
    co_yield Until(file);
    // English steps in only while no texts are loaded at all. If a later load fails, the coroutine
    // ends below and the previous dictionary stays.
    if (!file.Result() && !*loaded && loading == language) {
        loading = language = LocalizationLanguage::English;
        file = StartTask(AssetBundleManager::LoadAssetAsync<TextAsset>(BUNDLE, NameOf(loading)));
        co_yield Until(file);
        if (!file.Result()) MessageBox::Show(MessageBox::Type::Critical, "Can't load the texts of the game.");
    }
    if (!file.Result()) co_return;

    // Filled aside and moved into place as a whole, so lookups during the server request still
    // find the old texts. The other coroutine shares ownership, which keeps the target alive while
    // it writes.
    const auto dictionary = std::make_shared<Dictionary>(ParseDictionary(file.Result()->text, loading));
    const auto translations = StartTask(LoadServerLocalization(dictionary));
    co_yield Until(translations);
    if (loading != language) co_return; // the texts of the newer language are on their way
    *locDictionary = std::move(*dictionary);
    *loaded = true;

    co_yield NextFrame;
    LoadFont();
    // Goes by index and reads the size anew each time, because LocalizeLabel may lead to another
    // agent being added, which could invalidate iterators.
    for (std::size_t i = 0; i < agents->size(); ++i) {
        if (const auto agent = (*agents)[i]) agent->LocalizeLabel();
    }
    // Sent last, so that receivers find the new dictionary, font and labels in place.
    Dispatcher::Send(EventId::OnLanguageChange, EventInfo_SimpleEvent());
}

// Lays the server's texts over those of the file. Without a stamp, or when the request fails, it
// ends quietly and the caller goes on with the file's texts alone.
Task<> Localizer::LoadServerLocalization(std::shared_ptr<Dictionary> target) {
    if (GameData::localizationStamp->empty()) co_return;
    const LocalizationLanguage language = Language();
    const Transfer reply =
        Web::Get(fmt::format("{}/translations/{}/client.{}.json", Http::Manager::CurrentServer(),
                             *GameData::localizationStamp, SERVER_CODES[static_cast<std::size_t>(language)]));
    while (!reply.IsOverOrSilent()) co_yield NextFrame;
    if (!reply.Error().empty()) {
        Log::Error("Can't load server localization, error: {}", reply.Error());
        co_return;
    }
    // The reply belongs to the language that was asked for; after a change during the wait it is
    // dropped.
    if (Language() != language) {
        Log::Info("Skip load localization for {} becase lang was changed to {}", NameOf(language), NameOf(Language()));
        co_return;
    }
    Log::Info("Load localization for {}", NameOf(language));
    const Json json = ReadJson(reply.Text());
    if (!json.value.IsTable()) {
        Log::Error("Can't decode server localization, error: {}", json.Ok() ? "no JSON object" : json.error);
    }
    Dictionary& dictionary = target ? *target : *locDictionary;
    // Overwrites texts from the file and adds new keys. A value that can't be turned into text is
    // stored as empty, which Find then reports as not found.
    for (const auto& [key, value] : json.value.AsTable()) dictionary[key] = Readable(game::ToText(value).value_or(""));
}

void Localizer::LoadFont() {
    const std::string path = FontPath(language);
    if (path == *fontPath) return;
    *currentFontData = Resources::Load<Ui2dFont>(path);
    for (std::size_t i = 0; i < fontAgents->size(); ++i) {
        if (const auto agent = (*fontAgents)[i]) agent->SetFontData(*currentFontData);
    }
    // Comes after the agents have received the new font, since until then their labels still use
    // the old one.
    App::Current().Use<Content>().ReleaseUnused();
    *fontPath = path;
}

// --- Those who follow the language

void Localizer::AddLabelAgent(LabelLocalizationAgent& agent) {
    agents->push_back(&agent);
    // An agent that comes after the load gets its text here; an earlier one waits for
    // LoadDictionaryAsync to reach it.
    if (*loaded) agent.LocalizeLabel();
}

// Removing an agent that was never added does nothing, as happens for one that destroys itself in
// OnCreated.
void Localizer::RemoveLabelAgent(LabelLocalizationAgent& agent) { std::erase(*agents, Ref(&agent)); }

void Localizer::AddFontAgent(LocalizationFontAgent& agent) {
    fontAgents->push_back(&agent);
    // Right after the first load the font may still be empty. SetFontData ignores that, and
    // LoadFont reaches the agent later through the list.
    if (*loaded) agent.SetFontData(*currentFontData);
}

void Localizer::RemoveFontAgent(LocalizationFontAgent& agent) { std::erase(*fontAgents, Ref(&agent)); }

} // namespace game
