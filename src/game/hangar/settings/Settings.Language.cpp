// Which language the game speaks: at first the device's, then the one that the player chooses in the hangar.
#include "game/hangar/settings/Settings.h"

#include "engine/device/Device.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/social/SocialSettings.h"

namespace game {

using namespace engine;

namespace {

using LocalizationLanguage = Localizer::LocalizationLanguage;

/// The languages of devices whose players read one of the game's.
constexpr std::pair<std::string_view, LocalizationLanguage> DEVICE_LANGUAGES[] = {
    {"kaz ukr bel uzb bak tat aze tgk kir tuk arm hye mon rus", LocalizationLanguage::Russian},
    {"ita", LocalizationLanguage::Italian},
    {"fra fre", LocalizationLanguage::French},
    {"deu ger", LocalizationLanguage::German},
    {"esl spa", LocalizationLanguage::Spanish},
    {"chi zho", LocalizationLanguage::Chinese},
    {"kor", LocalizationLanguage::Korean},
    {"vie", LocalizationLanguage::Vietnamese},
    {"jpn", LocalizationLanguage::Japanese},
};

// Highest valid index, taken from the number of enumerators; this holds as long as they are
// numbered from 0 without gaps. Ten languages would give 9.
int LastLanguage() { return static_cast<int>(ValuesOf<LocalizationLanguage>().size()) - 1; }

} // namespace

// --- At first

LocalizationLanguage Localizer::GetDefaultLanguage() {
    const std::string code = LanguageCode(Device::Facts().locale);
    for (const auto& [codes, language] : DEVICE_LANGUAGES) {
        // An empty code must be ruled out first: a search for an empty string succeeds at position
        // 0, so the first row would match and give Russian.
        if (!code.empty() && codes.find(code) != std::string_view::npos) return language;
    }
    // Reached only when no row matched the locale; on these two platforms Russian then wins over
    // the language that the device reports.
    const SocialPlatform platform = SocialSettings::Platform();
    if (platform == SocialPlatform::Odnoklassniki || platform == SocialPlatform::Vkontakte)
        return LocalizationLanguage::Russian;
    return ParseEnum<LocalizationLanguage>(Device::Facts().language).value_or(LocalizationLanguage::English);
}

// --- The player's choice

void Settings::FillLanguage() {
    *languageIndex = *ProfileInfo::languageIndex;
    // Index 0 passes here, although the two stepping methods leave it out.
    if (*languageIndex < 0 || *languageIndex > LastLanguage()) {
        Log::Error("Wrong languageIndex <{}> was received from server! Set Language To English!", *languageIndex);
        *languageIndex = static_cast<int>(LocalizationLanguage::English);
    }
    ShowLanguage();
}

// Wraps round to 1, not 0, so stepping does not reach index 0. With a last index of 9, the steps
// run 8, 9, 1.
void Settings::NextLanguage() {
    *languageIndex = *languageIndex >= LastLanguage() ? 1 : *languageIndex + 1;
    ShowLanguage();
}

// Mirror of NextLanguage: both 0 and 1 go to the last language.
void Settings::PreviousLanguage() {
    *languageIndex = *languageIndex <= 1 ? LastLanguage() : *languageIndex - 1;
    ShowLanguage();
}

// Switches the whole localizer at once, as a preview. The profile gets the index only in
// SaveParams, so a later FillLanguage brings back the saved language.
void Settings::ShowLanguage() {
    const auto language = static_cast<LocalizationLanguage>(*languageIndex);
    lblLanguage->SetText(std::string(NameOf(language)));
    Localizer::SetLanguage(language);
}

} // namespace game
