// What code, content and the server's catalogue ask for by name is there. References inside content are checked when it
// loads (`ShippedContentTest`), and that all languages have the keys of English by `ShippedTexts`.
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "engine/content/Content.h"
#include "engine/content/Scenes.h"
#include "engine/ui2d/Ui2dCollection.h"
#include "engine/value/Json.h"
#include "game/RegisterGame.h"
#include "game/battle/ui/Notifier.h"
#include "game/battle/ui/chat/BattleChatCommands.h"
#include "game/boot/AdviceManager.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/catalogue/ConsumableKitInfo.h"
#include "game/data/catalogue/MapInfo.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/rewards/AchievementsIds.h"
#include "game/rewards/daily/QuestsModel.h"
#include "game/rewards/tournament/WeeklyAward.h"
#include "game/shop/BrimvaleProduct.h"
#include "game/ui/panels/PanelSwitch.h"
#include "support/WholeGameFixture.h"

using namespace engine;
using namespace game;

namespace {

// A file that cannot be opened gives an empty text, not an error; the missing names then show up
// in the checks that follow.
std::string WholeFile(const std::filesystem::path& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

/// The first group of each match.
std::vector<std::string> Matches(const std::string& text, const std::regex& pattern) {
    // Matches do not overlap, as the search goes on behind the last one. With a pattern for quoted
    // words, `("a", "b")` therefore gives `a` and `b`, but not the comma between them. The pattern
    // needs at least one group.
    std::vector<std::string> found;
    for (std::sregex_iterator at(text.begin(), text.end(), pattern), end; at != end; ++at) found.push_back((*at)[1]);
    return found;
}

// Gathers, before each test, the names that exist: templates by their file, sprites of all
// collections, and the keys of the English texts. The tests derive the names that are asked for
// and look them up here. A missing name is an expectation and not an assertion, so one run lists
// all that it meets.
class ShippedNames : public WholeGameFixture {
protected:
    ShippedNames() {
        // The static loads below name no app, so `library` has to be the current one while they
        // run.
        const App::Scope scope(library);
        library.Use<Scenes>();
        RegisterGame(content.types);
        content.files.AddFolder(folder);
        content.LoadEverything();
        for (const auto& [name, file] : content.files.All()) {
            // Content that counts here lies in a folder. What the server sends is no template and
            // is read by a test of its own.
            if (file.type != "json" || name.find('/') == name.npos || name.starts_with("server/")) continue;
            // A file is tried both as a collection of sprites and as a scene object; one that is
            // neither adds nothing.
            if (const auto atlas = Content::LoadIf<Ui2dCollection>(name)) {
                for (const auto& sprite : atlas->sprites) sprites.insert(sprite.name);
            }
            // Only the address is kept. The object stays with the content of `library`, which
            // lives as long as the fixture.
            if (const auto top = Content::LoadIf<SceneObject>(name)) templates[name] = &*top;
        }
        const std::string english = WholeFile(folder + "/common/localization/English.txt");
        for (const auto& [key, text] : Localizer::ParseDictionary(english, Localizer::LocalizationLanguage::English)) {
            texts.insert(key);
        }
    }

    void ExpectText(const std::string& key) const { EXPECT_TRUE(texts.contains(key)) << "no text " << key; }
    /// In any collection: which one is asked shows only in play.
    void ExpectSprite(const std::string& name) const { EXPECT_TRUE(sprites.contains(name)) << "no sprite " << name; }
    void ExpectFile(const std::string& name) const { EXPECT_TRUE(content.files.Find(name)) << "no file " << name; }

    const std::string folder = ProjectFolder() + "/content";
    App library; ///< holds all content, and plays nothing
    // Taken from `library`, and so declared after it; the constructor's body needs both, and
    // `folder` as well.
    Content& content = library.Use<Content>();
    std::map<std::string, SceneObject*> templates;
    std::set<std::string> texts, sprites;
};

TEST_F(ShippedNames, ContentAsksOnlyForWhatExists) {
    const App::Scope scope(library);
    // Keeps only the last part of the path: `"extends": "guns/GaussGun"` gives `GaussGun`.
    const std::regex extension(R"re("extends": "(?:[\w/]*/)?(\w+)")re");
    std::set<std::string> extended;
    // A round of its own, since a base may come later in the map than the template that extends
    // it, and its labels can be judged only when all bases are known.
    for (const auto& [name, top] : templates) {
        for (const std::string& base : Matches(content.files.Find(name)->Read().value(), extension))
            extended.insert(base);
    }
    int labels = 0;
    for (const auto& [name, top] : templates) {
        SCOPED_TRACE(name);
        // Compared by the last part of the name alone, so templates of the same name in different
        // folders count as patterns together.
        const bool isPattern = extended.contains(name.substr(name.rfind('/') + 1));
        for (const auto* label : top->GetAllBelow<LabelLocalizationAgent>(true)) {
            if (isPattern && label->key.empty()) continue; // whoever extends it gives the key or the name
            // An empty key outside a pattern is not passed over: what `Key()` makes of it must
            // have a text.
            ExpectText(label->Key());
            ++labels;
        }
        for (const auto* notifier : top->GetAllBelow<Notifier>(true)) {
            for (const auto& row : notifier->bonusesData) {
                // A row may go without a text or a sprite; only a name that is given has to exist.
                if (!row.locKey.empty()) ExpectText(row.locKey);
                if (!row.sprite.empty()) ExpectSprite(row.sprite);
            }
        }
        for (const auto* panelSwitch : top->GetAllBelow<PanelSwitch>(true)) {
            for (const auto& panel : panelSwitch->panels) {
                if (!panel.localeLabelKey.empty()) ExpectText(panel.localeLabelKey);
                if (!panel.spriteName.empty()) ExpectSprite(panel.spriteName);
            }
        }
        for (const auto* manager : top->GetAllBelow<AdviceManager>(true)) {
            // Advice 7 needs the text `advice_7`.
            for (const int advice : manager->advices) ExpectText(fmt::format("advice_{}", advice));
        }
    }
    // Keeps the test from passing because the templates or their labels were not found.
    EXPECT_GT(labels, 100);
}

// Reads the sources line by line as plain text, so a call is recognised only when the part that a
// pattern describes stands on one line.
TEST_F(ShippedNames, LiteralsOfTheSourcesNameWhatExists) {
    const std::regex literal(R"re("([^"]*)")re");
    // Takes the key right after the bracket or after the question mark of a condition. Of
    // `GetText(won ? "lblWon" : "lblLost")` it sees only `lblWon`; the other is found by its
    // shape. A key followed by ` +` is the beginning of a longer one and is left out.
    const std::regex askedText(R"re(GetText(?:With)?\((?:[^",()]*\? )?"(\w+)"(?! \+))re");
    const std::regex shapedLikeKey(R"(lbl[A-Z]\w+|text[A-Z]\w+Post|tutorialMessage\w+|For\w+Gain)");
    // The group holds both words with their quotes. They are taken apart further down and joined:
    // `"effects", "Smoke"` becomes `gathmor/effects/Smoke`.
    const std::regex bundled(R"re(GameAssetAsync<\w+>\(("\w+", "\w+")\))re");
    const std::regex builtIn(R"re(Resources::Load<\w+>\("([\w/]+)"\))re");
    // Shaped like a key, but not asked for as a text.
    const std::set<std::string> objectNames{"lblClans"};
    // The game may ask for these without their being there.
    const std::set<std::string> optionalFiles{"AssetBundleServerURL", "Common/GAv4_custom"};

    int files = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(ProjectFolder() + "/src/game")) {
        if (!entry.is_regular_file()) continue;
        SCOPED_TRACE(entry.path().filename().string());
        ++files;
        std::ifstream file(entry.path());
        for (std::string line; std::getline(file, line);) {
            // Lines that begin with `#` are directives, and the quoted paths of includes are no
            // names of content.
            if (line.find('"') == line.npos || line.starts_with('#')) continue;
            const auto has = [&](const std::string& part) { return line.find(part) != line.npos; };
            for (const std::string& word : Matches(line, literal)) {
                // A word that is joined to others with `+`, or has a brace for a format, is only
                // part of a name and cannot be looked up.
                const bool isPiece =
                    has('"' + word + "\" +") || has("+ \"" + word + '"') || word.find('{') != word.npos;
                if (isPiece || word.empty()) continue;
                if (std::regex_match(word, shapedLikeKey) && !objectNames.contains(word)) ExpectText(word);
                // On a line that sets a sprite each whole word counts as the name of one, whatever
                // its place in the call.
                if (has("SetSprite(") || has("SetBtnsSprite(") || word.starts_with("tutor_")) ExpectSprite(word);
            }
            if (has("GetText")) {
                for (const std::string& key : Matches(line, askedText)) ExpectText(key);
            }
            // Holds for both patterns below: a line without `Load` is not searched for files.
            if (!has("Load")) continue;
            for (const std::string& both : Matches(line, bundled)) {
                ExpectFile(fmt::format("gathmor/{}", fmt::join(Matches(both, literal), "/")));
            }
            for (const std::string& path : Matches(line, builtIn)) {
                if (!optionalFiles.contains(path)) ExpectFile(path);
            }
        }
    }
    // Keeps the test from passing because the folder of the sources was not found or is nearly
    // empty.
    EXPECT_GT(files, 1000);
}

TEST_F(ShippedNames, EachValueOfAnEnumerationHasItsText) {
    for (const auto action : ValuesOf<BQ::Models::Quest::QuestAction>()) ExpectText("qst" + NameOf(action));
    for (const auto mode : {GameMode::Deathmatch, GameMode::Team}) ExpectText("lbl" + NameOf(mode) + "Mode");
    for (const auto area : ValuesOf<Models::WeeklyAwardsArea>()) {
        ExpectText("WeeklyAwardArea" + NameOf(area));
        ExpectText("textTournament" + NameOf(area) + "Post");
    }
    for (const auto id : ValuesOf<AchievementsIds::Id>()) {
        // Relies on the order of the enumeration: ids up to and including `ReachedLevel36` are
        // passed over, and a new one placed behind it needs its text.
        if (id > AchievementsIds::Id::ReachedLevel36) ExpectText("text" + NameOf(id) + "Post");
    }
    for (const auto id : ValuesOf<BattleChatCommands::Id>()) {
        // The key carries the number of the command and not its name, so renumbering the
        // enumeration changes which texts are needed.
        if (id != BattleChatCommands::Id::Killing)
            ExpectText(fmt::format("battleChatCommand_{}", static_cast<int>(id)));
    }
}

TEST_F(ShippedNames, AllThatTheServerOffersHasItsTextsPicturesAndTemplates) {
    std::vector<std::set<std::string>> translations;
    for (const auto& entry : std::filesystem::directory_iterator(folder + "/server/translations")) {
        const Json file = ReadJson(WholeFile(entry.path()), JsonSyntax::Content);
        // The reference is good until the next `emplace_back`, and so is used within this round
        // only.
        std::set<std::string>& keys = translations.emplace_back();
        for (const auto& [key, text] : file.value.AsTable()) keys.insert(key);
    }
    // Ten languages, each with just the keys of the first; a key that one of them lacks or has in
    // addition fails.
    ASSERT_THAT(translations, testing::AllOf(testing::SizeIs(10), testing::Each(translations.front())));
    // They don't count below: a game that could not load them goes on with its own.

    AddInHangar().In([&] {
        // Runs inside the player's app, as the catalogue is reached through static members.
        for (const auto& [id, vehicle] : *GameData::vehicleInfos) {
            ExpectSprite(vehicle->HangarShopItemSprite());
            ExpectFile("gathmor/vehicleshangar/" + vehicle->TemplateNameHangar());
            ExpectFile("gathmor/vehicles/" + vehicle->TemplateNameBattle());
            ExpectFile("gathmor/vehicles/" + vehicle->TemplateNameBot());
            for (const ModuleType type : ValuesOf<ModuleType>()) {
                if (type == ModuleType::None) continue;
                ExpectSprite("Module_" + NameOf(type));
                // Five levels make a tier, rounded up: 10 levels need texts for 2 tiers, 11 for 3,
                // and a module without levels for none.
                for (int tier = 1; tier <= (vehicle->ModuleUpgradesMaxLevel(type) + 4) / 5; ++tier) {
                    ExpectText(fmt::format("Module_{}{}_Name", NameOf(type), tier));
                    ExpectText(fmt::format("Module_{}{}_Description", NameOf(type), tier));
                }
            }
        }
        for (const auto& [id, item] : *GameData::consumableInfos) {
            for (const char* key : {"ConsumableName_{}", "ConsumName_{}", "ConsumName_{}_effect"}) {
                // The pattern is chosen at run time, which fmt accepts only when told so. Item 7
                // needs `ConsumableName_7`, `ConsumName_7` and `ConsumName_7_effect`.
                ExpectText(fmt::format(fmt::runtime(key), id));
            }
            ExpectSprite(item->GetIcon(false));
            ExpectSprite(item->GetIcon(true));
            if (item->isSuperWeapon) ExpectSprite(item->GetPreview(true));
            if (!item->templateName.empty()) ExpectFile("gathmor/vehicles/" + item->templateName);
        }
        for (const auto& [id, kit] : *GameData::consumableKitInfos) {
            ExpectText(kit->localizationKey);
            ExpectSprite(kit->icon);
        }
        for (const auto& [id, product] : *GameData::productCatalog) {
            if (!product->SpriteName.empty()) ExpectSprite(product->SpriteName);
            // The key counts whole days: 259200 seconds give `lblVipOfferTime3`. A new duration on
            // offer needs a text of its own.
            if (product->Type == BrimvaleProduct::ProductType::Vip)
                ExpectText(fmt::format("lblVipOfferTime{}", product->VIPSeconds / (24 * 3600)));
        }
        for (const auto& [id, map] : *GameData::availableMapsDic) {
            ExpectText(NameOf(id));
            // Stands for no map of its own: it needs a name to show, but no picture, minimap or
            // scene.
            if (id == MapId::random_map) continue;
            ExpectSprite("Map_Selection_" + NameOf(id));
            ExpectFile("gathmor/minimap/minimap_" + NameOf(id));
            // The scene has the name of its folder: a map `x` is the file `gathmor/x/x`.
            ExpectFile(fmt::format("gathmor/{0}/{0}", NameOf(id)));
        }
    });
}

} // namespace
