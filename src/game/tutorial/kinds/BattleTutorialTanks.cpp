/*
 * Runs the tank lessons one after another, in the order in which they are listed. The turret
 * lesson wraps a practice that plays the swipe animation until the routine checking the turned
 * angle has ended.
 */
#include "game/tutorial/kinds/BattleTutorialTanks.h"

#include "game/tutorial/battle/SwipeLessonAnimation.h"

namespace game {

using namespace engine;

Routine BattleTutorialTanks::Lessons() {
    return OneAfterAnother(GreetingsCommander(), MoveLesson(), RotateTurretLesson(), PickUpBonusLesson(), FireLesson(),
                           KillEnemiesLesson(), ShowReminder());
}

Routine BattleTutorialTanks::RotateTurretLesson() {
    return Lesson(BattleLessons::turret, KeyTurret(), VoiceEventKey::TurretLessonTouch, PractiseSwiping());
}

Routine BattleTutorialTanks::PractiseSwiping() {
    swipeLessonAnimation->Play();
    const auto goal = Start(CheckIfTurretLessonIsDone());
    co_yield Until(goal);
    // Reached only after the goal routine has ended, so the animation lasts as long as the check.
    swipeLessonAnimation->Stop();
}

} // namespace game
