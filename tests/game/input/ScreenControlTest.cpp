/*
 * Checks that a control's greyed look and its function are separate: the disabled colour waits
 * until the object becomes active, and a touch still presses the mapped button.
 */
#include "game/input/ScreenController.h"

#include "engine/input/InputMapping.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/input/Input.h"
#include "support/Ui2dFixture.h"

namespace {

using namespace engine;
using namespace game::Brimvale::ScreenControls;
using ScreenControlTest = Ui2dFixture;

TEST_F(ScreenControlTest, AGreyedControlStillPressesItsButton) {
    app.Use<InputMapping>().Configure(InputConfiguration::Read(R"({"buttons": ["First", "Second"]})"));
    SceneObject& object = app.Create("button");
    object.SetActive(false);
    auto& control = object.Add<BaseScreenControl>();
    control.uiItem = &AddItem("item", {100, 100, 0}, {50, 50});
    control.controlSprite = &object.Add<Ui2dSprite>();
    control.colorDisabledState = Colors::BLACK;
    // Index 1 is "Second" in the configuration above; the entry without a control must do no harm.
    object.Add<ScreenController>().buttons = {{1, &control}, {0, nullptr}};

    control.Deactivate();
    EXPECT_EQ(control.controlSprite->color, Colors::WHITE);
    object.SetActive(true);
    EXPECT_EQ(control.controlSprite->color, Colors::BLACK);

    Down({100, 100});
    EXPECT_EQ(game::Brimvale::Input::TouchController()->Value(1), 1);
    // Hiding the object under a resting finger has to release the button, which shows after the
    // next frame.
    object.SetActive(false);
    app.Frame();
    EXPECT_EQ(game::Brimvale::Input::TouchController()->Value(1), 0);
}

} // namespace
