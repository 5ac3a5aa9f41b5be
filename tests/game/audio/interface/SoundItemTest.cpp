/*
 * Clicks a button whose sound may play once per activation: three clicks give one sound, and
 * switching the button off and on allows one more.
 */
#include "game/audio/interface/SoundItem.h"

#include "game/audio/SoundFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

using SoundItemTest = SoundFixture;

TEST_F(SoundItemTest, OncePerActivationSoundsAgainAfterTheNextEnabling) {
    SceneObject& button = app.Create("Button");
    auto& item = button.Add<Ui2dItem>();
    auto& sound = button.Add<SoundItem>();
    sound.clickButtonSound = Sound("sounds/Click");
    sound.playOncePerActivation = true;
    for (int i = 0; i < 3; ++i) item.OnClick.Raise(item);
    EXPECT_THAT(Started(), ElementsAre("Click"));
    button.SetActive(false);
    button.SetActive(true);
    // Started reports only what is new, so this single "Click" is the second one overall.
    item.OnClick.Raise(item);
    EXPECT_THAT(Started(), ElementsAre("Click"));
}

} // namespace
