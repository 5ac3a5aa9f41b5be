/*
 * Builds the update window from bare buttons and tells it by events that the hangar has opened or
 * that an update is required. The window then reads version, address and urgency from the profile,
 * so these have to be set before the event is sent.
 */
#include "game/boot/DownloadNewerVersion.h"

#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

class UpdateWindow : public AppFixture {
protected:
    UpdateWindow() {
        app.Create("Dispatcher").Add<Dispatcher>();
        // The window gets its parts before it is attached, so they are in place when its callbacks
        // begin.
        auto made = std::make_unique<DownloadNewerVersion>();
        made->btnBack = &back;
        made->btnQuitGame = &quit.Add<Ui2dItem>();
        made->lblDescription = &app.Create("Text").Add<Ui2dTextMesh>();
        app.Create("UpdateGame").Attach(std::move(made), CALLBACKS_OF<DownloadNewerVersion>);
    }

    SceneObject& AddButton(const char* name) {
        SceneObject& button = app.Create(name);
        button.SetParent(&page);
        return button;
    }

    // The page comes first because each button below is made its child. All of them exist before
    // the constructor's body runs.
    SceneObject& page = app.Create("Page");
    SceneObject &back = AddButton("btnBack"), &quit = AddButton("btnQuitGame"), &update = AddButton("btnUpdate");
};

TEST_F(UpdateWindow, ARequiredUpdateLeavesNoWayBack) {
    EXPECT_FALSE(DownloadNewerVersion::IsNeededToShowUpdateGameWindow());
    *ProfileInfo::Version = "2.0";
    Dispatcher::Send(EventId::AfterHangarInit);
    EXPECT_TRUE(back.IsSwitchedOn());
    EXPECT_FALSE(quit.IsSwitchedOn());
    EXPECT_FALSE(update.IsSwitchedOn()) << "it would lead nowhere";

    *ProfileInfo::MarketURL = "https://example.com/gathmor";
    *ProfileInfo::ImportantUpdate = true;
    Dispatcher::Send(EventId::GameUpdateRequired);
    EXPECT_FALSE(back.IsSwitchedOn());
    EXPECT_TRUE(quit.IsSwitchedOn());
    EXPECT_TRUE(update.IsSwitchedOn());
}

} // namespace
