/*
 * Checks that the texts fit on the hangar pages, the region window and the splash screen.
 * OnEachScreen goes through the languages and, for each, two screen sizes; the check it calls
 * fills labels with long values and gives the camera's layer to CheckLayer. The texts take the
 * same way as in the game, from packed bundles through AssetBundleManager to the Localizer. That
 * is why the fixture packs and serves them before it creates the Localizer, which then has to
 * outlive the loading of scenes.
 */
#include "engine/device/Screen.h"
#include "engine/render/Camera.h"
#include "engine/storage/BundlePacker.h"
#include "engine/storage/Files.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/hangar/HangarSceneFixture.h"
#include "game/localization/Localizer.h"
#include "game/net/server/ChooseServerButton.h"
#include "game/net/server/ServerChooser.h"
#include "game/ui/MessageBox.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/prices/MoneyUpdater.h"
#include "support/Folders.h"
#include "support/LayoutCheck.h"

using namespace engine;
using namespace game;
using layout_check::CheckLayer;
using Language = Localizer::LocalizationLanguage;

namespace {

/// Everything that a player sees up to the first battle, on wide and on high screens and in every language.
class HangarLayoutTest : public HangarSceneFixture {
protected:
    HangarLayoutTest() {
        OfferMap(MapId::scnb_zgm_factory, 1);
        // This one asks for level 10, above the player's, so a locked map is among those checked.
        OfferMap(MapId::scnb_zgm_canyon_second_part, 1, 10);
        ServeTexts();
        SceneObject& service = app.Create("Localizer");
        service.Add<Localizer>();
        KeepAcrossScenes(service);
    }

    /// As the game downloads them.
    void ServeTexts() {
        // Copies just the localization files into the app's data folder, packs them into bundles
        // and points the manager at the result. The manifest must be in before a text can be asked
        // for, so the function waits for it.
        const Folder content(ProjectFolder() + "/content");
        Folder texts(Files::Data().PathOf("texts"));
        Folder bundles(Files::Data().PathOf("bundles"));
        for (const std::string& name : content.List()) {
            if (name.starts_with("common/localization/")) texts.Write(name, *content.Read(name));
        }
        PackBundles(texts, bundles, [](const auto&, const auto&) { return std::vector<std::string>(); });
        AssetBundleManager::SetSourceAssetBundleAbsoluteDirectory(bundles.Root());
        const auto manifest = StartTask(AssetBundleManager::Initialize());
        EXPECT_TRUE(app.RunUntil([&] { return manifest.IsDone(); }));
    }
    SceneObject& OpenSplash() {
        SceneObject& splash = Content::Instantiate(*Content::Load<SceneObject>("Gathmor/Interface/SplashZGM"));
        // As a child of the splash screen the message box goes away together with it.
        Content::Instantiate(*Content::Load<SceneObject>("Gathmor/Interface/MessageBoxZGM"), &splash)
            .SetLocalPosition(Vector3(0));
        return splash;
    }

    template <class Function>
    void OnEachScreen(Function check) {
        for (const Language language : ValuesOf<Language>()) {
            if (language == Language::Undefined) continue;
            Localizer::SetLanguage(language);
            // Gives the new language time to load before its name and its texts are looked at.
            app.RunFor(0.2);
            EXPECT_EQ(Localizer::Language(), language);
            // One screen of 16:9 and one of 4:3, so both a lack of height and a lack of width show
            // up.
            for (const auto& [width, height] : {std::pair(1280, 720), std::pair(1024, 768)}) {
                Screen::SetResolution(width, height, true);
                app.RunFor(0.1);
                check(fmt::format("{}, {} x {}", NameOf(language), width, height));
            }
        }
        // Looks through the whole log at the end, so a key missing in any of the languages fails
        // the test even if the layout fits.
        for (const auto& line : app.log.lines) EXPECT_FALSE(line.text.starts_with("Localization: key")) << line.text;
    }
};

/// What takes the most room in the top bar.
void FillHeader() {
    // Wide letters and digits stand in for the longest values. It is called again in each round,
    // since the labels may have been written anew.
    const HangarController& hangar = *HangarController::Instance();
    hangar.lblUserLevel->SetText("60");
    hangar.lblUserName->SetText("WWWWWWWWWWWWWW");
    hangar.lblVehicleName->SetText("Mammoth");
    hangar.experienceLabel->SetText("888,888/888,888");
    const auto& money = *App::Current().FindOne<MoneyUpdater>();
    money.silverLable->SetText("88,888,888");
    money.goldLable->SetText("8,888,888");
}

TEST_F(HangarLayoutTest, PagesFitEveryScreen) {
    // The splash screen's camera also draws the message box, so the splash is only hidden and its
    // camera is kept for the checks below.
    const Camera& overlay = *OpenSplash().Get<Camera>();
    BrimvaleSplashScreen::SetActive(false);
    OpenScene();
    // Taken before the long texts go in. If fitting a text shrank the label for good, the scale
    // would differ in the next round.
    const float scaleOfLevel = HangarController::Instance()->lblUserLevel->scale.x;
    OnEachScreen([&](const std::string& where) {
        EXPECT_EQ(HangarController::Instance()->lblUserLevel->scale.x, scaleOfLevel) << where;
        FillHeader();
        // The main menu comes last on purpose: from there the back button opens the question about
        // quitting, while from the map page it would only lead to the menu.
        for (const char* page : {"MapSelection", "MainMenu"}) {
            GUIPager::SetActivePage(page);
            app.RunFor(0.1);
            CheckLayer("2D", *HangarController::Instance()->GuiCamera(), where + ", " + page);
        }
        GUIController::ButtonClick(*app.Find("btnBack")->Get<Ui2dItem>());
        app.RunFor(0.1);
        ASSERT_TRUE(MessageBox::IsShown());
        CheckLayer("Overlay", overlay, where + ", QuitGame");
        // Answering no closes the box and leaves the game running for the next round.
        app.FindOne<MessageBox>()->OnButtonPushed(*app.Find("btnNo")->Get<Ui2dItem>());
    });
}

TEST_F(HangarLayoutTest, RegionWindow) {
    *GameData::ServerDataReceived = false;
    // Two servers, which must give the two rows expected below.
    Deployment::Current().servers = {{WorldRegion::Europe, "http", "europe", ""},
                                     {WorldRegion::Asia, "http", "asia", ""}};
    OpenSplash();
    SceneObject& camera = app.Create("Loading");
    camera.Add<Ui2dCamera>();
    OnEachScreen([&](const std::string& where) {
        SceneObject& window = Content::Instantiate(*Content::Load<SceneObject>("start/RegionWindow"), &camera);
        app.RunFor(0.1);
        // Sent once the window exists, because the window builds its rows in answer to it.
        Dispatcher::Send(EventId::AfterWebPlatformDefined, EventInfo_SimpleEvent());
        app.RunFor(0.1);
        const auto rows = window.Get<ServerChooser>()->Rows();
        // A failure here leaves only this round's function, and the next screen is still tried.
        ASSERT_EQ(rows.size(), 2u);
        for (const ChooseServerButton* row : rows) {
            row->lblPingVal->SetText("1,250");
            row->infoReceivedActivator->SetActivated(true);
        }
        CheckLayer("2D", *camera.Get<Camera>(), where);
        // Removed at once, so that the window of this round is not on the layer when the next is
        // checked.
        DestroyNow(window);
    });
}

TEST_F(HangarLayoutTest, SplashScreen) {
    OnEachScreen([&](const std::string& where) {
        SceneObject& object = OpenSplash();
        auto& splash = *object.Get<BrimvaleSplashScreen>();
        BrimvaleSplashScreen::SetActive(true);
        splash.IsBundlesLoaded = false;
        // Sizes with many digits make the progress text long.
        splash.LoadedBundlesFullSizeInBytes = 999'990'000;
        splash.LoadedBundlesDownloadedSizeInBytes = 888'880'000;
        app.RunFor(0.1);
        CheckLayer("Overlay", *splash.GuiCamera(), where + ", download");

        splash.IsBundlesLoaded = true;
        app.RunFor(0.1);
        BrimvaleSplashScreen::SetLabelsVisibility(true);
        // The advice texts are numbered from 1 without a known end, so the loop stops at the first
        // missing number.
        for (int i = 1; Localizer::ContainsKey(fmt::format("advice_{}", i)); ++i) {
            splash.lblSplashAdvice->SetText(Localizer::GetText(fmt::format("advice_{}", i)));
            CheckLayer("Overlay", *splash.GuiCamera(), where);
        }
        DestroyNow(object);
    });
}

} // namespace
