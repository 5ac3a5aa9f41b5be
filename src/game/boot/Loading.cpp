/*
 * Takes each change of scene through one chain of tasks: splash, bundles if they aren't ready yet,
 * shared managers, then the wanted scene. LoadScene notes the wanted scene in state that outlives
 * this component and opens the loading scene, whose component reads it in Load. Each step waits
 * for the one before, because managers and scenes come out of bundles, and bundles need the
 * manifest that DownloadBundles asks for at its end. The shared flag isAssetsManagerLoaded lets
 * later passes skip the download.
 */
#include "game/boot/Loading.h"

#include "engine/content/Content.h"
#include "engine/content/Resources.h"
#include "engine/content/Scenes.h"
#include "engine/core/App.h"
#include "engine/ports/WebAnalytics.h"
#include "engine/render/Camera.h"
#include "engine/text/Case.h"
#include "engine/ui2d/Ui2dCamera.h"
#include "game/audio/MusicBox.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/boot/AdviceManager.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/boot/bundles/AssetBundleDownloader.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/data/catalogue/PatternStorage.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/localization/Localizer.h"
#include "game/net/server/BattleServer.h"
#include "game/net/server/Deployment.h"
#include "game/services/analytics/AppsFlyerImpl.h"
#include "game/shop/frame/PriceChange.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/ui/MessageBox.h"
#include "game/ui/sprites/AtlasesManager.h"

namespace game {

using namespace engine;

void Loading::OnCreated() { ClaimInstance(); }
void Loading::OnStarted() { StartTask(StartUp()); }
void Loading::OnDestroyed() { ReleaseInstance(); }

Camera* Loading::GuiCamera() const { return Object().Get<Camera>(); }
Ui2dCamera* Loading::Ui2dGuiCamera() const { return Object().Get<Ui2dCamera>(); }

void Loading::LoadScene(const std::string& scene) {
    *nextScene = scene;
    *previousScene = scene;
    // Both names have to be stored before the scene changes. Load uses up nextScene, while
    // previousScene stays until the next call of LoadScene.
    GotoLoadingScene();
}

void Loading::GotoLoadingScene() { Scenes::Load("LoadingScene"); }

/// Splash screen and message box live on for the whole run.
void Loading::MakeSplash() {
    const std::string folder = NameOf(GameData::CurInterface()) + "/Interface/";
    const std::string product = GameData::InterfaceShortName();
    if (!BrimvaleSplashScreen::Instance()) {
        if (const auto splash = Resources::Load<BrimvaleSplashScreen>(folder + "Splash" + product)) {
            Content::Instantiate(*splash);
        }
    }
    if (MessageBox::HasInstance()) return;
    const std::string path = folder + "MessageBox" + product;
    if (const auto box = Resources::Load<MessageBox>(path)) {
        BrimvaleSplashScreen* splash = BrimvaleSplashScreen::Instance();
        // With a splash the box becomes its child, without one it stands alone. Setting the
        // position to zero drops any offset kept in the template.
        Content::Instantiate(*box, splash ? &splash->Object() : nullptr).Object().SetLocalPosition(Vector3(0));
    } else {
        Log::Error("MessageBox not found at 'Resources/{}'!", path);
    }
}

Task<> Loading::StartUp() {
    // Has to come first: MakeSplash builds its paths from the interface that GameData names, and
    // DownloadBundles adds components to GameData's object.
    GameData::Init();
    MakeSplash();
    BrimvaleSplashScreen::SetActive(true, !HangarController::FirstEnter());
    BrimvaleSplashScreen::SetActiveWaitingIndicator(true);
    if (!*isAssetsManagerLoaded) {
        const auto download = StartTask(DownloadBundles());
        co_yield Until(download);
    }
    const auto managers = StartTask(MakeSharedManagers());
    co_yield Until(managers);
    const auto loading = StartTask(StartAndLoading());
    co_yield Until(loading);
}

void Loading::InitializeSourceURL() {
    // No slash is put between the server's address and "assets", so the setting must end in one.
    // The platform's folder is added by the manager.
    AssetBundleManager::SetSourceAssetBundleURL(fmt::format("{}assets/{}/{}/", Deployment::Current().contentServer,
                                                            Lower(NameOf(GameData::CurInterface())),
                                                            GameData::GetBundleVersion()));
    Log::Info("Assets Bundles URL: {}", AssetBundleManager::BaseDownloadingURL());
}

void Loading::SetUrlForDevelopmentBuild(std::string_view game, std::string_view version) {
    const std::string server = Deployment::ServiceSetting("developmentContentServer");
    AssetBundleManager::SetSourceAssetBundleURL(fmt::format("{}files/assets/{}/{}/", server, game, version));
}

void Loading::SetUrlForEditor() {
    // This setter, unlike the other two, adds no platform folder, so the name is already part of
    // the path.
    AssetBundleManager::SetSourceAssetBundleDirectory("/AssetBundles/" + AssetBundleManager::GetPlatformName());
}

Task<> Loading::DownloadBundles() {
    // The downloader copies the manager's address when it is created, so the source must be the
    // server before the component is added.
    InitializeSourceURL();
    *AssetBundleManager::logMode = AssetBundleManager::LogMode::JustErrors;
    // It sits on GameData's object and not on this one, because it stays there beyond this task
    // when the server wasn't reached.
    const Ref<AssetBundleDownloader> downloader(&GameData::Instance()->Object().Add<AssetBundleDownloader>());
    // The wait is the step of the loop, so `continue` in a frame without a splash still gives way
    // to the next frame.
    for (; !downloader->IsDone(); co_yield NextFrame) {
        BrimvaleSplashScreen* splash = BrimvaleSplashScreen::Instance();
        if (!splash) continue;
        splash->IsBundlesLoaded = !downloader->IsLoading();
        splash->LoadedBundlesFullSizeInBytes = downloader->LoadingBytesFull();
        splash->LoadedBundlesDownloadedSizeInBytes = downloader->LoadingBytes();
    }
    // From here on the manager reads the device's copies. This must precede Initialize, which
    // would otherwise ask the server for the manifest.
    AssetBundleManager::SetSourceAssetBundleAbsoluteDirectory(downloader->AssetsPath());
    Log::Info("[Loading] Assets Bundles URL: {}", AssetBundleManager::BaseDownloadingURL());
    if (downloader->HasReachedServer()) Destroy(*downloader); // otherwise `GameData` asks again
    // IsLoading stays true after the last file has arrived, so the loop above leaves this flag
    // false whenever something was downloaded.
    if (BrimvaleSplashScreen* splash = BrimvaleSplashScreen::Instance()) splash->IsBundlesLoaded = true;

    const auto manifest = StartTask(AssetBundleManager::Initialize());
    co_yield Until(manifest);
    *isAssetsManagerLoaded = true;
    // StartAndLoading waits for the texts of this component, so without it the loading would stop
    // there.
    GameData::Instance()->Object().Add<Localizer>();
}

/// Each is made once and lives for the whole run.
Task<> Loading::MakeSharedManagers() {
    if (!AtlasesManager::HasInstance()) {
        const auto atlases = StartTask(AssetBundleManager::LoadGameAssetAsync<SceneObject>("other", "AtlasesManager"));
        co_yield Until(atlases);
        // A failed load leaves the manager absent. The next pass through the loading scene tries
        // again, since the test is for the instance and not for an earlier attempt.
        if (atlases.Result()) Content::Instantiate(*atlases.Result());
    }
    if (musicBoxTemplate && !MusicBox::HasInstance()) Content::Instantiate(*musicBoxTemplate);
    if (!AdviceManager::HasInstance()) {
        const auto advices = StartTask(AssetBundleManager::LoadGameAssetAsync<SceneObject>("other", "Advices"));
        co_yield Until(advices);
        if (advices.Result()) Content::Instantiate(*advices.Result());
    }
    if (appsFlyerTemplate && !AppsFlyerImpl::HasInstance()) Content::Instantiate(*appsFlyerTemplate);
    // Ends the whole task, so a manager made further down would be skipped whenever analytics
    // exist already.
    if (WebAnalytics::Instance()) co_return;
    if (const auto analytics = Resources::Load<WebAnalytics>("Common/GAv4_custom")) {
        Content::Instantiate(*analytics);
    } else {
        Log::Error("GoogleAnalytics not found at 'Resources/Common/GAv4_custom'!");
    }
}

Task<> Loading::StartAndLoading() {
    while (!Localizer::Loaded()) co_yield NextFrame;
    co_yield NextFrame;
    co_yield NextFrame;
    if (HangarController::FirstEnter()) {
        while (!*GameData::ServerDataReceived) co_yield NextFrame;
        const auto patterns = StartTask(PatternStorage::LoadPatternEntitiesFromBundles());
        co_yield Until(patterns);
        // With a required update the save, the launch count and the last battle are left out. Load
        // still runs, so the hangar opens and can show the update page.
        if (!*ProfileInfo::ImportantUpdate) {
            // Read before the save, so that the save itself can't change the answer.
            const bool hasProfile = *ProfileInfo::lastProfileSaveTimestamp > 0; // who comes from the lessons
            const auto save = StartTask(SaveProfile());
            co_yield Until(save);
            // A failed save is fatal only to a player who had none before: with a timestamp of 0
            // the start ends here, with a later one it goes on.
            if (!save.Result() && !hasProfile) {
                GameData::CriticalError("Server data error");
                co_return;
            }
            ++*ProfileInfo::launchesCount;
            BattleServer::Instance().GoOnWithLastRun();
        }
    }
    const auto load = StartTask(Load());
    co_yield Until(load);
}

Task<bool> Loading::SaveProfile() {
    // Callback and task share the result, so it stays valid whichever of them ends first. An empty
    // optional means that no answer has come, which differs from the answer false.
    const auto result = std::make_shared<std::optional<bool>>();
    ProfileInfo::SaveToServer(With(this, [result](const Http::Response&, bool succeeded) { *result = succeeded; }));
    while (!*result) co_yield NextFrame;
    co_return **result;
}

Task<> Loading::Load() {
    // Done before the next scene is loaded, so that content nobody uses any more doesn't take up
    // memory beside the new scene's.
    App::Current().Use<Content>().ReleaseUnused();
    co_yield RealSeconds(0.3);
    while (BattleServer::IsWaitingForBattleEnd()) co_yield NextFrame;
    // Taken before the scene loads: it may ask for the next one at its start.
    std::string scene = std::exchange(*nextScene, std::string());
    if (scene.empty()) scene = GameData::HangarSceneName();
    if (scene == GameData::HangarSceneName()) TakeWaitingPrices();
    // Scene "Hangar" of an interface "Gathmor" gives "gathmor/hangar". The clip maker's scene
    // names its bundle itself, and that name is taken as it stands.
    const std::string bundle = scene == ClipMakerData::GetNameSceneClip()
                                   ? ClipMakerData::TempData->NameBundleLastEditScene
                                   : Lower(NameOf(GameData::CurInterface()) + "/" + scene);
    const auto load = StartTask(AssetBundleManager::LoadLevelAsync(bundle, scene, false));
    co_yield Until(load);
    // A hangar that fails to load ends here too: falling back from the hangar to the hangar would
    // go round without end. Any other failed scene sends the player there with a message.
    if (load.Result() || scene == GameData::HangarSceneName()) co_return;
    MessageBox::Show(MessageBox::Type::Info, Localizer::GetText("MapNotLoaded"));
    BattleStatisticsManager::BattleStats["ConnectionFailed"] = 1; // there was no battle to tell of
    LoadScene(GameData::HangarSceneName());
}

} // namespace game
