/*
 * Tests text lookup, the parsing of language files, the choice of the first language, server texts
 * laid over the files, and labels that follow a change of language. The fixture serves small
 * English and Russian files and counts OnLanguageChange events, and the tests wait for that count
 * to move instead of for a fixed time. The service itself starts only when a test calls
 * StartService, so device facts, files and labels can be arranged before it. A second,
 * parameterised suite leaves the fixture aside, reads the real content folder and compares each
 * language with English.
 */
#include "game/localization/Localizer.h"

#include <SDL.h>

#include "engine/RegisterEngine.h"
#include "engine/text/Utf8.h"
#include "engine/ui2d/Ui2dFont.h"
#include "game/boot/bundles/BundleFixture.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/localization/LocalizationFontAgent.h"
#include "game/net/server/HttpManager.h"
#include "game/social/SocialSettings.h"
#include "support/Folders.h"

using namespace engine;
using namespace game;
using Language = Localizer::LocalizationLanguage;

namespace {

class Localization : public BundleFixture {
protected:
    Localization() {
        app.Create("Dispatcher").Add<Dispatcher>();
        // Subscribed before any Localizer exists, so that the very first change is counted too;
        // StartService relies on that.
        Dispatcher::Subscribe(EventId::OnLanguageChange, On<&Localization::CountChange>(this));
        // Just these two languages have a file, so tests use French or German as a language
        // without one. The Russian Label has no placeholder, unlike the English one.
        Serve({{"common/localization/English.txt", "hello = Hello, %%0!\nLabel = english %%0"},
               {"common/localization/Russian.txt", "hello = Привет, %%0!\nLabel = русский"}});
        LoadManager();
        Deployment::Current().servers = {{WorldRegion::Europe, "http", "game", ""}};
        Http::Manager::SetRegion(WorldRegion::Europe);
    }
    void CountChange() { ++changes; }
    // The count is not reset, so this waits for the first change of a test; later changes go
    // through Change.
    void StartService() {
        app.Create("GameData").Add<Localizer>();
        app.RunUntil([&] { return changes > 0; });
    }
    // The count is read before SetLanguage so that an event sent inside the call is not missed.
    // The limit of 1 lets the test go on when no event comes, as with a language that has no file,
    // and running into it is not a failure here.
    void Change(Language language) {
        const int before = changes;
        Localizer::SetLanguage(language);
        app.RunUntil([&] { return changes > before; }, 1);
    }
    // The name matters: the tests give the agents no key, so a label is filled from the entry that
    // has its object's name, here "Label".
    Ui2dTextMesh& AddLabel(const std::string& name) { return app.Create(name).Add<Ui2dTextMesh>(); }

    int changes = 0;
};

TEST_F(Localization, FindsTextsAndFillsThem) {
    EXPECT_EQ(Localizer::GetText("hello"), "");
    EXPECT_TRUE(app.log.Has("Localization is not loaded. Trying to get value for key 'hello'"));
    StartService();
    EXPECT_EQ(Localizer::GetText("hello"), "Hello, %%0!");
    EXPECT_EQ(Localizer::GetText("hello", 7), "Hello, 7!");
    EXPECT_EQ(Localizer::GetText("scnt_zgm_tutorial"), "");
    EXPECT_EQ(Localizer::GetText(""), "");
    // Must stand before the lookup of 'nothing', which logs this very prefix. An empty key and
    // scnt_zgm_tutorial give an empty text without being reported as missing.
    EXPECT_FALSE(app.log.Has("Localization: key"));
    EXPECT_EQ(Localizer::GetText("nothing"), "");
    EXPECT_TRUE(app.log.Has("Localization: key 'nothing' not found."));
}

TEST_F(Localization, ReadsTheFormOfTheFiles) {
    // Of b's line, the outer blanks and the carriage return go and the single backslash becomes a
    // line break. The # lines are dropped, even with one character before the #. "d = 4 = 5" keeps
    // just "4", since the text ends at the second equals sign. The second b is logged and the
    // first one stays.
    const auto texts = Localizer::ParseDictionary(
        "# a = 1\n b = two\\lines \r\n\nx\n?#c = 3\nd = 4 = 5\nwrong\nb = again", Language::English);
    EXPECT_EQ(texts, (Localizer::Dictionary{{"b", "two\nlines"}, {"d", "4"}}));
    EXPECT_TRUE(app.log.Has("Localization loading error (English): line = wrong"));
    EXPECT_TRUE(app.log.Has("Localization key b already exists in file English.txt"));
}

TEST_F(Localization, ADeviceWhoseLanguageHasNoFileGetsEnglish) {
    // Set before the service starts, because the first language is chosen then.
    Device::Facts().locale = "fr-FR";
    StartService();
    EXPECT_EQ(Localizer::Language(), Language::English);
    EXPECT_EQ(Localizer::GetText("hello", "a"), "Hello, a!");
    Change(Language::German); // has none either: the old texts stay
    EXPECT_EQ(Localizer::GetText("hello", "a"), "Hello, a!");
}

TEST_F(Localization, WithoutAnyFileThePlayerIsTold) {
    // With the whole folder gone even the fallback to English finds nothing, so Loaded stays false
    // and the message box appears, seen here as a log line.
    cache.Delete("common/localization");
    StartService();
    EXPECT_FALSE(Localizer::Loaded());
    EXPECT_TRUE(app.log.Has("show MessageBox"));
}

TEST_F(Localization, ASecondServiceLeavesTheFirstInPlace) {
    auto& agent = AddLabel("Label").Object().Add<LabelLocalizationAgent>();
    StartService();
    SceneObject& second = app.Create("second");
    second.Add<Localizer>();
    // Gives the second service a frame to remove itself. The Russian label afterwards shows that
    // the first one still answers to SetLanguage.
    app.Frame();
    EXPECT_FALSE(second.Get<Localizer>());
    Change(Language::Russian);
    EXPECT_EQ(agent.Object().Get<Ui2dTextMesh>()->text, "русский");
}

TEST_F(Localization, TheServersTextsLieOverTheFiles) {
    StartService();
    *GameData::localizationStamp = "7";
    // The stamp "7" is part of the path, and the language gives the "en" or "ru". The number 5 is
    // taken as the text "5", and the backslash at the end of "Hi" leaves no trace in the result.
    Web::Script().Answer("/translations/7/client.en.json", ScriptedAnswer{.body = R"({ "hello": "Hi\\", "new": 5 })"});
    // The delay keeps this answer under way long enough for the language to be changed back before
    // it arrives.
    Web::Script().Answer("/translations/7/client.ru.json", ScriptedAnswer{.body = R"({ "new": "новое" })", .delay = 1});
    const auto overlay = StartTask(Localizer::LoadServerLocalization());
    app.RunUntil([&] { return overlay.IsDone(); });
    EXPECT_EQ(Localizer::GetText("hello"), "Hi");
    EXPECT_EQ(Localizer::GetText("new"), "5");

    // Changed back while the server still answers: its late texts belong to nobody.
    Localizer::SetLanguage(Language::Russian);
    // Half a second is less than the scripted delay of 1, so the Russian texts are not in force
    // yet and the English overlay still answers.
    app.RunFor(0.5);
    EXPECT_EQ(Localizer::GetText("hello"), "Hi");
    Change(Language::English);
    // Outlasts the delayed Russian answer, so the next checks prove that it came and was dropped,
    // not that it was still missing.
    app.RunFor(2);
    EXPECT_TRUE(app.log.Has("Skip load localization for Russian becase lang was changed to English"));
    EXPECT_EQ(Localizer::GetText("new"), "5");
    Change(Language::Russian);
    // Change waits no longer than the server's delay, so this further time makes sure that the
    // overlay has arrived.
    app.RunFor(2);
    EXPECT_EQ(Localizer::GetText("new"), "новое");
}

TEST_F(Localization, TheDeviceTellsTheFirstLanguage) {
    struct Case {
        const char* locale;
        const char* language;
        Language expected;
    };
    // Locale and language name both count: "fi-FI" with "Finnish" falls back to English, but with
    // "Spanish" it gives Spanish. Ukrainian devices get Russian, and empty facts give English.
    for (const Case& each : {Case{"uk-UA", "Ukrainian", Language::Russian}, Case{"ru-RU", "Russian", Language::Russian},
                             Case{"zh-CN", "Chinese", Language::Chinese}, Case{"fr-CA", "French", Language::French},
                             Case{"vi-VN", "Vietnamese", Language::Vietnamese},
                             Case{"en-US", "English", Language::English}, Case{"fi-FI", "Finnish", Language::English},
                             Case{"fi-FI", "Spanish", Language::Spanish}, Case{"", "", Language::English}}) {
        Device::Facts().locale = each.locale;
        Device::Facts().language = each.language;
        EXPECT_EQ(Localizer::GetDefaultLanguage(), each.expected) << each.locale;
    }
}

TEST_F(Localization, TheMachineTellsTheFirstLanguage) {
    const std::pair<const char*, Language> cases[] = {
        {"ru_RU.UTF-8", Language::Russian},  {"en_GB.UTF-8", Language::English}, {"de_DE.UTF-8", Language::German},
        {"fr_CA.UTF-8", Language::French},   {"zh_TW.UTF-8", Language::Chinese}, {"it_IT.UTF-8", Language::Italian},
        {"es_MX.UTF-8", Language::Spanish},  {"ko_KR.UTF-8", Language::Korean},  {"vi_VN", Language::Vietnamese},
        {"ja_JP.eucJP", Language::Japanese}, {"pl_PL.UTF-8", Language::English}, {"C.UTF-8", Language::English},
        {"POSIX", Language::English}};
    // Emptied so that a value set on the machine that runs the test cannot compete with LANG.
    SDL_setenv("LANGUAGE", "", 1); // not by setenv, which SDL 3 sees only once
    for (const auto& [machine, expected] : cases) {
        // Without this reset the it-IT configured in the round before could pass for a detected
        // locale.
        Device::Facts() = {};
        SDL_setenv("LANG", machine, 1);
        Device::Detect();
        EXPECT_EQ(Localizer::GetDefaultLanguage(), expected) << machine;
        // Comes after Detect, because the configured locale has to replace the detected one.
        Device::Configure(Value::Table{{"locale", "it-IT"}});
        EXPECT_EQ(Localizer::GetDefaultLanguage(), Language::Italian) << "the settings know better than " << machine;
    }
}

TEST_F(Localization, LabelsFollowTheLanguage) {
    Ui2dTextMesh& label = AddLabel("Label");
    // Filled before it is attached, so that the formatting and scales are already there when it
    // first writes the label.
    auto agent = std::make_unique<LabelLocalizationAgent>();
    agent->formating = LabelLocalizationAgent::Formatting::FirstUppercase;
    agent->LangScales = {{Language::Russian, {0.5f, 0.6f, 1}}};
    LabelLocalizationAgent& added = *agent;
    label.Object().Attach(std::move(agent), CALLBACKS_OF<LabelLocalizationAgent>);
    StartService();
    EXPECT_EQ(label.text, "English %%0");
    added.SetParameter("A");
    // FirstUppercase also lowers the rest: "english %%0" with the parameter "A" becomes "English
    // a".
    EXPECT_EQ(label.text, "English a");
    added.ignoreParameters = true;
    added.LocalizeLabel();
    // With parameters ignored, the placeholder goes together with the blank before it.
    EXPECT_EQ(label.text, "English");
    Change(Language::Russian);
    EXPECT_EQ(label.text, "Русский");
    // Only x and y come from the entry; its z of 1 is not taken over.
    EXPECT_EQ(label.scale, Vector3(0.5f, 0.6f, 0));
    Change(Language::English);
    // LangScales has no entry for English, so the label returns to scale 1 and does not keep the
    // Russian one.
    EXPECT_EQ(label.scale, Vector3(1));

    SceneObject& plain = app.Create("plain");
    plain.Add<LabelLocalizationAgent>();
    app.Frame();
    // An agent on an object without a text mesh removes itself within a frame.
    EXPECT_FALSE(plain.Get<LabelLocalizationAgent>());
    SceneObject& child = app.Create("child", &plain);
    child.Add<Ui2dTextMesh>();
    LabelLocalizationAgent::LocalizeTranformChild(&plain, "child", "hello");
    EXPECT_EQ(child.Get<Ui2dTextMesh>()->text, "Hello, %%0!");
    EXPECT_FALSE(app.log.Has("Localization: key"));
    // A parameter is two percent signs followed by digits. From "%%%12" the last two signs and the
    // 12 go and one sign stays; "50%%" has no digit after it and is kept; the blank at the end is
    // trimmed.
    EXPECT_EQ(LabelLocalizationAgent::DeleteParameters("%%%12 50%% of %%0 "), "% 50%% of");
}

/// The files of the game itself.
class ShippedTexts : public ::testing::TestWithParam<int> {
protected:
    ShippedTexts() {
        // Needed for the check of log.lines at the end of the test, which would prove nothing if
        // lines were not kept.
        app.log.keepsLines = true;
        RegisterEngine(app.Use<Content>().types);
    }
    // Declared before the scope, so the scope ends first and never outlives its App.
    App app{AppOptions{.dataFolder = {}, .contentFolder = ProjectFolder() + "/content"}};
    App::Scope scope{app};
};

TEST_P(ShippedTexts, HaveAllKeysAndAFontThatPrintsThem) {
    const auto read = [](Language language) {
        const std::string text = *Files::BuiltIn().Read("common/localization/" + NameOf(language) + ".txt");
        return Localizer::ParseDictionary(text, language);
    };
    const auto language = static_cast<Language>(GetParam());
    const Localizer::Dictionary texts = read(language), english = read(Language::English);
    const auto font = Content::Load<Ui2dFont>(Localizer::FontPath(language));
    ASSERT_TRUE(font);
    for (const auto& [key, text] : texts) {
        EXPECT_TRUE(english.contains(key)) << key;
        EXPECT_FALSE(text.empty()) << key;
        // Each character of each text must be in the language's own font; a line break needs no
        // glyph.
        for (const Character& character : Characters(text)) {
            EXPECT_TRUE(character.code == '\n' || font->HasCharacter(character.code)) << key << ": " << character.bytes;
        }
    }
    // Each key was found in English and keys are unique, so equal sizes mean that no English key
    // is missing here either.
    EXPECT_EQ(texts.size(), english.size());
    // ParseDictionary logs duplicate keys and lines it can't read, so an empty log shows that both
    // files are well formed.
    EXPECT_TRUE(app.log.lines.empty());
}

// The end of Range is exclusive: the values 1 to 10 are cast to languages. A language with a
// higher number is not tested until the end is raised.
INSTANTIATE_TEST_SUITE_P(All, ShippedTexts, ::testing::Range(1, 11));

} // namespace
