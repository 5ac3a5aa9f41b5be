/*
 * Gives the robot's lessons for keys and mouse, and runs those that differ from touch: moving,
 * turning the torso and firing. Greetings, bonus and enemies come from the tutorial that this part
 * serves, and all are joined into one chain there. The goals are the tutorial's too; only the
 * messages, voices and pictures of keys are set here.
 */
#include "game/tutorial/battle/BattleTutorialRobots_PC.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "game/tutorial/battle/BattleTutorialRobots.h"

namespace game {

using namespace engine;

Routine BattleTutorialRobots_PC::Lessons() {
    auto& tutorial = Served<BattleTutorialRobots>();
    return tutorial.OneAfterAnother(tutorial.GreetingsCommander(), MoveLesson(), RotateTurretLesson(),
                                    tutorial.PickUpBonusLesson(), FireLesson(), tutorial.KillEnemiesLesson());
}

Routine BattleTutorialRobots_PC::MoveLesson() {
    const Ref tutorial = &Served<BattleTutorialRobots>();
    tutorial->MovementCheckpoint();
    co_yield Seconds(tutorial->delayBetweenLessons);
    BattleTutorial::SetCurrentBattleLesson(BattleLessons::move);
    auto step = tutorial->Start(tutorial->ShowTutorMessage(KEY_MOVE, VoiceEventKey::TankMoveLessonButtons));
    co_yield Until(step);
    SetBtnsSprite("tutor_arrow_btns");
    SetBtnsSprite(*sprAlt, "tutor_wasd_btns");
    BattleTutorialRobots::SwitchLegsOn();
    // The goal must be reached before the part's HideTutorMessage() runs, which takes the key
    // pictures away together with the panel.
    step = tutorial->Start(tutorial->OneAfterAnother(tutorial->CheckIfMoveLessonIsDone(), HideTutorMessage()));
    co_yield Until(step);
}

Routine BattleTutorialRobots_PC::RotateTurretLesson() {
    const Ref tutorial = &Served<BattleTutorialRobots>();
    co_yield Seconds(tutorial->delayBetweenLessons);
    const auto lesson = tutorial->Start(
        Teach({BattleLessons::turret, KEY_TURRET, VoiceEventKey::TurretLessonButtons, "tutor_qe_btns", "tutor_zx_btns"},
              tutorial->PractiseTurning()));
    co_yield Until(lesson);
}

Routine BattleTutorialRobots_PC::FireLesson() {
    // Not a coroutine: this line runs while Lessons() builds the chain, so battleTutorial must be
    // set by then.
    return Teach({BattleLessons::fire, KeyFire(), VoiceEventKey::FireLessonButtons, "", "tutor_space_btn"},
                 battleTutorial->CheckIfFireLessonIsDone());
}

} // namespace game
