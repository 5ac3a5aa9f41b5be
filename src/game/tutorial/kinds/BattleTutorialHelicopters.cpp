/*
 * Adds climbing and flares to the common lessons of the battle tutorial. The lesson methods put
 * message, voice and blinking around a practice routine, and the practice routines are kept apart
 * so that the key version can reuse them with its own messages. Climbing remembers its blinking
 * control in verticalControl between the start and the end of the practice.
 */
#include "game/tutorial/kinds/BattleTutorialHelicopters.h"

#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

Routine BattleTutorialHelicopters::Lessons() {
    return OneAfterAnother(GreetingsCommander(), MoveLesson(), UpDownLesson(), PickUpBonusLesson(), FireLesson(),
                           UsingDefenceLesson(), KillEnemiesLesson(), ShowReminder());
}

// --- Climbing

Routine BattleTutorialHelicopters::UpDownLesson() {
    return Lesson(BattleLessons::upDown, KeyUpDown(), VoiceEventKey::HelicopterUpDownLessonJoystick,
                  PractiseClimbing(true));
}

// Must run before CheckIfUpDownLessonIsDone, which ends the blinking of the control chosen here.
// With showsControl false the control is still chosen, but does not blink.
Routine BattleTutorialHelicopters::PractiseClimbing(bool showsControl) {
    verticalControl = *ProfileInfo::isSliderControl ? GUIControlSpriteGroups::ThrottleLevelSprites()
                                                    : GUIControlSpriteGroups::UpDownJoystickSprites();
    if (showsControl) ShowBlinking(verticalControl);
    SwitchJoystickOn(1);
    const auto goal = Start(CheckIfUpDownLessonIsDone());
    co_yield Until(goal);
}

Routine BattleTutorialHelicopters::CheckIfUpDownLessonIsDone() {
    const Ref vehicle = BattleController::MyVehicle();
    if (!vehicle) co_return;
    float last = vehicle->Object().Position().y;
    for (float sum = 0; sum < goalDistanceUpDownLesson;) {
        co_yield NextFrame;
        const float now = vehicle->Object().Position().y;
        // Climbing 10 metres and sinking 10 again counts as 20, and level flight adds nothing.
        sum += std::abs(now - last);
        last = now;
    }
    EndBlinking(verticalControl);
    ReportAccomplished(BattleLessons::upDown);
}

// --- Flares

Routine BattleTutorialHelicopters::UsingDefenceLesson() {
    return Lesson(BattleLessons::useDefense, KeyUseDefense(), VoiceEventKey::UsingDefenceLessonJoystick,
                  WithBlinking(GUIControlSpriteGroups::SecondaryFireBntSprites(), PractiseDefence()));
}

// The goal is compared with the running count of the battle statistics, not with a count taken as
// the lesson begins.
Routine BattleTutorialHelicopters::PractiseDefence() {
    Dispatcher::Send(EventId::IRCMLaunchRequired, EventInfo_B(false)); // ends the button's own prompt
    while (BattleStatisticsManager::BattleStats["Shoots_IRCM"] < goalIRCM) co_yield NextFrame;
    ReportAccomplished(BattleLessons::useDefense);
    EndBlinking(GUIControlSpriteGroups::SecondaryFireBntSprites());
}

} // namespace game
