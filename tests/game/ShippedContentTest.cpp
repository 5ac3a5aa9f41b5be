/*
 * Loads the content that ships with the game and checks that it has no faults and that the message
 * window works in it. The constructor registers the component types of the engine and the game
 * before it adds the content folder. The second test builds the splash and the message window from
 * that content and clicks through them to a page below.
 */
#include "engine/animation/RegisterAnimation.h"
#include "engine/content/Content.h"
#include "engine/content/Scenes.h"
#include "engine/physics/RegisterPhysics.h"
#include "engine/render/RegisterRender.h"
#include "engine/ui2d/RegisterUi2d.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/boot/RegisterBoot.h"
#include "game/core/Dispatcher.h"
#include "game/hangar/RegisterHangar.h"
#include "game/hangar/RegisterPages.h"
#include "game/ui/MessageBox.h"
#include "game/ui/RegisterUi.h"
#include "support/Ui2dFixture.h"

using namespace engine;
using namespace game;

namespace {

class ShippedContentTest : public Ui2dFixture {
protected:
    ShippedContentTest() {
        app.Use<Scenes>(); // which knows the list of scenes
        RegisterAnimation(content.types);
        RegisterPhysics(content.types);
        RegisterRender(content.types);
        RegisterUi2d(content.types);
        RegisterBoot(content.types);
        RegisterUi(content.types);
        RegisterHangar(content.types);
        RegisterPages(content.types);
        EXPECT_EQ(content.files.AddFolder(PROJECT_FOLDER "/content"), std::vector<std::string>());
    }
    Content& content = app.Use<Content>();
};

TEST_F(ShippedContentTest, HasNoFaults) {
    content.LoadEverything();
    std::vector<std::string> faults = content.Errors();
    // The walkers' playground has classes of its own.
    std::erase_if(faults, [](const std::string& fault) { return fault.starts_with("content/ground/"); });
    // Comparing with an empty list instead of asking for emptiness prints every fault when the
    // test fails.
    EXPECT_EQ(faults, std::vector<std::string>());
}

TEST_F(ShippedContentTest, TheMessageWindowTakesAllTouches) {
    class Page : public Component {
    public:
        void OnClick() { ++clicks; }
        int clicks = 0;
    };
    app.Create("Dispatcher").Add<Dispatcher>();
    auto& page = app.Create("page").Add<Page>();
    // Lies exactly where the window's Yes button will appear, so a click that went through would
    // be counted.
    AddItem("button", {755, 255, 0}, {200, 60}).OnClick.Add(On<&Page::OnClick>(&page));
    SceneObject& splash = Content::Instantiate(*Content::Load<SceneObject>("Gathmor/Interface/SplashZGM"));
    // A fixed aspect, so that the points clicked below don't depend on the size of a window.
    splash.Get<Camera>()->SetAspect(16.0f / 9);
    Content::Instantiate(*Content::Load<SceneObject>("Gathmor/Interface/MessageBoxZGM"), &splash)
        .SetLocalPosition(Vector3(0));
    BrimvaleSplashScreen::SetActive(true);

    // Starts with an answer that the click on Yes doesn't give, so a callback that never ran would
    // show.
    MessageBox::Answer given = MessageBox::Answer::Uncertain;
    MessageBox::Show(MessageBox::Type::Question, "Leave?",
                     With(&page, [&](MessageBox::Answer answer) { given = answer; }));
    // The splash was active a moment ago; showing the box hides it.
    EXPECT_FALSE(BrimvaleSplashScreen::IsShowed());
    Click({755, 355}); // beside the buttons
    EXPECT_TRUE(MessageBox::IsShown());
    Click({755, 255});
    EXPECT_EQ(given, MessageBox::Answer::Yes);
    EXPECT_FALSE(MessageBox::IsShown());
    // The click that closed the window must not reach the button below as well. Only the next one
    // at the same point does.
    EXPECT_EQ(page.clicks, 0);
    Click({755, 255});
    EXPECT_EQ(page.clicks, 1);
}

} // namespace
