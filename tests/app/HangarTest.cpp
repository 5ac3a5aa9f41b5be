#include <gtest/gtest.h>

#include <filesystem>
#include <thread>

#include "app/gathmor/Game.h"
#include "app/gathmor/StartSteps.h"
#include "engine/content/Scenes.h"
#include "engine/core/App.h"
#include "engine/input/Devices.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dItem.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "server/GameServer.h"
#include "server/Secrets.h"
#include "server/ServerContent.h"
#include "support/Folders.h"

using namespace engine;
using namespace game;

namespace {

/// The whole game with its server, as a player meets it.
class HangarTest : public testing::Test {
protected:
    HangarTest() {
        std::filesystem::current_path(ProjectFolder()); // where the game finds its content
        gathmor::OpenGame(settings, {fmt::format("127.0.0.1:{}", server.Port()), ""});
    }
    ~HangarTest() override {
        std::filesystem::remove_all(folder);
        std::filesystem::current_path(startFolder);
    }

    /// At the speed of the wall clock, since the server has a thread of its own.
    template <class Condition>
    bool PlayUntil(Condition isReached) {
        using Clock = std::chrono::steady_clock;
        const auto limit = Clock::now() + std::chrono::seconds(30);
        for (auto last = Clock::now(); last < limit;) {
            if (isReached()) return true;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            const auto now = Clock::now();
            app.RealFrame(std::chrono::nanoseconds(now - last).count());
            last = now;
        }
        return false;
    }
    bool IsInHangar() {
        return HangarController::IsReady() && !BrimvaleSplashScreen::IsShowed() &&
               GUIPager::ActivePageName() == "MainMenu";
    }

    /// With a finger, on the middle of an item that can be seen.
    void Tap(const std::string& name) {
        for (const Ui2dItem* item : app.FindAll<Ui2dItem>()) {
            if (item->Object().name != name) continue;
            for (const Camera* camera : Camera::All()) {
                if (!camera->layerMask.Has(item->Object().Layer())) continue;
                const Vector3 place = camera->WorldToScreen(item->Object().Position());
                app.Use<Devices>().Play(Script().TouchDown(place).Wait(2).TouchUp(place));
                app.RunFor(0.1);
                return;
            }
        }
        ADD_FAILURE() << "no item " << name;
    }
    void PressBack() {
        app.Use<Devices>().Play(Script().KeyDown(Key::Escape).Wait(2).KeyUp(Key::Escape));
        app.RunFor(0.1);
    }

    const std::string folder = std::filesystem::temp_directory_path() / ("gathmor-" + server::NewSecret(4));
    const std::filesystem::path startFolder = std::filesystem::current_path();
    const Value settings = server::ReadSettings(ProjectFolder() + "/settings/local.json");
    server::GameServer server{{.dataFolder = folder,
                               .contentFolder = ProjectFolder() + "/content/server",
                               .bundlesFolder = BundlesFolder(),
                               .signatureKey = settings["authenticationKey"].AsText()}};
    App app{gathmor::GameOptions("")};
    App::Scope scope{app};
};

class VoiceListener : public Component {
public:
    void OnCreated() override { Dispatcher::Subscribe(EventId::VoiceRequired, On<&VoiceListener::OnVoice>(this)); }
    void OnVoice(EventId /*id*/, const EventInfo* info) { last = As<EventInfo_I>(info).int1; }
    int last = -1;
};

TEST_F(HangarTest, FromTheStartToABattleAndBack) {
    gathmor::RegionAnswer region;
    ASSERT_TRUE(PlayUntil([&] {
        region.Step();
        return IsInHangar();
    }));
    for (const Tutorials step : ValuesOf<Tutorials>()) (*ProfileInfo::accomplishedTutorials)[step] = true;
    ProfileInfo::SetExperience(ProfileInfo::ExperienceForLevel(5) + 1);
    ProfileInfo::SetFuel(0);

    PressBack();
    EXPECT_EQ(GUIPager::ActivePageName(), "QuitGame");
    PressBack();
    EXPECT_EQ(GUIPager::ActivePageName(), "QuitGame") << "the question wants an answer";
    Tap("btnNo");
    EXPECT_EQ(GUIPager::ActivePageName(), "MainMenu");

    Tap("btnToBattle");
    EXPECT_EQ(GUIPager::ActivePageName(), "MapSelection");
    PressBack();
    EXPECT_EQ(GUIPager::ActivePageName(), "MainMenu");

    Tap("btnToBattle");
    app.RunFor(1);
    auto& voice = app.Create("Voice").Add<VoiceListener>();
    Tap("scnb_zgm_factory");
    EXPECT_EQ(voice.last, 33) << "not enough fuel";
    EXPECT_EQ(GUIPager::ActivePageName(), "MapSelection");

    ProfileInfo::SetFuel(5);
    Tap("scnb_zgm_factory");
    const auto isInBattle = [] { return Scenes::ActiveName() == "scnb_zgm_factory"; };
    ASSERT_TRUE(PlayUntil([&] { return isInBattle() && !BrimvaleSplashScreen::IsShowed(); }));
    Tap("btnBack");
    ASSERT_TRUE(PlayUntil([&] { return IsInHangar(); }));
    EXPECT_EQ(ProfileInfo::Level(), 5);

    Tap("btnBack");
    EXPECT_EQ(GUIPager::ActivePageName(), "QuitGame");
    Tap("btnYes");
    EXPECT_TRUE(app.HasQuit());
}

} // namespace
