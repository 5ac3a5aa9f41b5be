/*
 * Runs a scripted demonstration: vehicle control goes off, the background dims, a frame and a
 * check box alternate between the off and on pictures, and then the steps are undone in reverse
 * order. The main routine waits for each fade to end, while the frame and the check box animate by
 * themselves during its timed pauses.
 */
#include "game/tutorial/battle/AutoaimingTutorial.h"

#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/battle/flow/BattleController.h"
#include "game/tutorial/battle/AimingFrameForTutorialAutoResize.h"
#include "game/tutorial/battle/AutoaimingTutorialSettingsClone.h"
#include "game/tutorial/battle/BattleTutorial.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

Routine AutoaimingTutorial::AutoaimingLesson() {
    // Even entries time the off picture and odd ones the on picture: off 1.25, on 1.75, off 1.75,
    // on 2. The show thus ends with the setting on, after 6.75 seconds.
    static constexpr float SECONDS_OFF_AND_ON[] = {1.25f, 1.75f, 1.75f, 2};
    SetDemonstrating(true);
    BattleTutorial::SetCurrentBattleLesson(BattleLessons::autoaimingSettings);
    auto fade = Start(SetBackgroundVisibleState(true, backgroundShowHideTime));
    co_yield Until(fade);
    checkbox->SetVisibleState(true);
    for (std::size_t i = 0; i < std::size(SECONDS_OFF_AND_ON); ++i) {
        const bool isOn = i % 2 == 1;
        frame->SetFrameState(isOn ? AimingFrameState::ShowOnFrame : AimingFrameState::ShowOffFrame);
        checkbox->SetCheckBoxVisibleState(isOn);
        co_yield Seconds(SECONDS_OFF_AND_ON[i]);
    }
    frame->SetFrameState(AimingFrameState::Hide);
    checkbox->SetVisibleState(false);
    fade = Start(SetBackgroundVisibleState(false, backgroundShowHideTime));
    co_yield Until(fade);
    SetDemonstrating(false);
    co_yield Seconds(1);
}

void AutoaimingTutorial::SetDemonstrating(bool isOn) {
    if (VehicleController* vehicle = BattleController::MyVehicle()) vehicle->GlobalControlSystemIsOn = !isOn;
    // The offset is applied only on a real change. Otherwise a repeated call with true would add
    // 1000 twice, and the single subtraction later would leave the sprites too far in front.
    if (std::exchange(isSpecialObjectsSortedForward, isOn) == isOn) return;
    for (const auto& sprite : objectsForSortForward) {
        sprite->sortingOrder += isOn ? DELTA_ORDER_FOR_SORT_FORWARD : -DELTA_ORDER_FOR_SORT_FORWARD;
    }
}

Routine AutoaimingTutorial::SetBackgroundVisibleState(bool isVisible, float durationTime) {
    background->Object().SetActive(true);
    for (float seconds = 0, progress = 0; progress < 1;) {
        seconds += Time::Delta();
        // A duration of 0 gives progress 1 at once, without a division by zero. The last step is
        // exactly 1, so the fade ends on its full value.
        progress = seconds < durationTime ? seconds / durationTime : 1;
        background->color = Color(0, 0, 0, BACKGROUND_MAX_ALPHA * (isVisible ? progress : 1 - progress));
        co_yield NextFrame;
    }
    background->Object().SetActive(isVisible);
}

} // namespace game
