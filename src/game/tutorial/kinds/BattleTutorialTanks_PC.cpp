/*
 * Runs the tank lessons with prompts for keys, taking the greeting, the bonus, the enemies and the
 * reminder from the served tank tutorial and putting its own move, turret and fire lessons between
 * them. Each of its own lessons pairs a prompt with a practice or check that belongs to the main
 * tutorial, so a changed goal holds for both ways of control.
 */
#include "game/tutorial/kinds/BattleTutorialTanks_PC.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "game/tutorial/kinds/BattleTutorialTanks.h"

namespace game {

using namespace engine;

Routine BattleTutorialTanks_PC::Lessons() {
    auto& tutorial = Served<BattleTutorialTanks>();
    return tutorial.OneAfterAnother(tutorial.GreetingsCommander(), MoveLesson(), RotateTurretLesson(),
                                    tutorial.PickUpBonusLesson(), FireLesson(), tutorial.KillEnemiesLesson(),
                                    tutorial.ShowReminder());
}

Routine BattleTutorialTanks_PC::MoveLesson() {
    return Teach({BattleLessons::move, KEY_MOVE, VoiceEventKey::TankMoveLessonButtons, "arrowBtns", "wasdBtns"},
                 battleTutorial->PractiseMoving());
}

Routine BattleTutorialTanks_PC::RotateTurretLesson() {
    // Takes the bare check of the angle, so the swipe animation that the touch lesson plays around
    // it does not appear here.
    return Teach({BattleLessons::turret, KEY_TURRET, VoiceEventKey::TurretLessonButtons, "qeBtns", "zxBtns"},
                 Served<BattleTutorialTanks>().CheckIfTurretLessonIsDone());
}

Routine BattleTutorialTanks_PC::FireLesson() {
    return Teach({BattleLessons::fire, KeyFire(), VoiceEventKey::FireLessonButtons, "", "spaceBtn"},
                 battleTutorial->CheckIfFireLessonIsDone());
}

} // namespace game
