/*
 * Teaches steering and throttle to vehicles that fly ahead by themselves, then goes on to the
 * common lessons. A lesson wraps its practice in a blinking control, and the check inside samples
 * the vehicle every frame, ends the blinking and reports the lesson when the goal is met.
 * WithThrottle sets around them whether the throttle works.
 */
#include "game/tutorial/kinds/BattleTutorialFlights.h"

#include "engine/math/Rotations.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/input/flight/ThrottleLevel.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

Routine BattleTutorialFlights::Lessons() {
    return OneAfterAnother(GreetingsCommander(), MoveLesson(), ThrottleLesson(), PickUpBonusLesson(), FireLesson(),
                           KillEnemiesLesson(), ShowReminder());
}

void BattleTutorialFlights::SetActiveControls(bool activate) {
    BattleTutorial::SetActiveControls(activate);
    GUIControlSpriteGroups::SetActiveSpriteGroups(GUIControlSpriteGroups::ThrottleLevelSprites(), activate);
    SwitchThrottle(activate);
}

void BattleTutorialFlights::SwitchThrottle(bool on) {
    const BattleGUI* screen = BattleGUI::Instance();
    if (ThrottleLevel* throttle = screen ? screen->ThrottleLevel() : nullptr) throttle->IsOn = on;
}

// Lessons builds all its routines at once, before the first has run. The switch therefore sits
// inside this routine: done while building, the throttle lesson would turn the throttle on ahead
// of the move lesson.
Routine BattleTutorialFlights::WithThrottle(bool on, Routine lesson) {
    SwitchThrottle(on);
    const auto step = Start(std::move(lesson));
    co_yield Until(step);
}

// --- Steering

Routine BattleTutorialFlights::MoveLesson() {
    return WithThrottle(false, Lesson(BattleLessons::move, KeyMove(), VoiceEventKey::FlightMoveLessonJoystick,
                                      WithBlinking(GUIControlSpriteGroups::MoveJoystickSprites(), PractiseMoving())));
}

Routine BattleTutorialFlights::CheckIfMoveLessonIsDone() {
    const Ref vehicle = BattleController::MyVehicle();
    if (!vehicle) co_return;
    Quaternion last = vehicle->Object().Rotation();
    // Turns add up whatever their direction: 30 degrees to the left and 30 back make 60. A goal of
    // 0 is met at once.
    for (float turned = 0; turned < goalAngleMoveLesson;) {
        co_yield NextFrame;
        const Quaternion now = vehicle->Object().Rotation();
        turned += Angle(last, now);
        last = now;
    }
    EndBlinking(GUIControlSpriteGroups::MoveJoystickSprites());
    ReportAccomplished(BattleLessons::move);
}

// --- The throttle

Routine BattleTutorialFlights::ThrottleLesson() {
    return WithThrottle(
        true, Lesson(BattleLessons::throttle, KeyThrottle(), VoiceEventKey::ThrottleLessonTouch,
                     WithBlinking(GUIControlSpriteGroups::ThrottleLevelSprites(), CheckIfThrottleLessonIsDone())));
}

Routine BattleTutorialFlights::CheckIfThrottleLessonIsDone() {
    const Ref vehicle = BattleController::MyVehicle();
    if (!vehicle) co_return;
    Vector3 last = vehicle->Object().Position();
    for (float odometer = 0; odometer < goalDistanceMoveLesson;) {
        co_yield NextFrame;
        const Vector3 now = vehicle->Object().Position();
        // Distance flown at a throttle of 0.05 is not counted, at 0.5 it is.
        if (*ThrottleLevel::Value > MIN_THROTTLE_LEVEL) odometer += glm::distance(last, now);
        // Moves on even when nothing was counted; otherwise the stretch flown at low throttle
        // would be added in one piece as soon as the throttle opens.
        last = now;
    }
    EndBlinking(GUIControlSpriteGroups::ThrottleLevelSprites());
    ReportAccomplished(BattleLessons::throttle);
}

} // namespace game
