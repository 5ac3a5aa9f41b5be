#include "game/tutorial/battle/BattleTutorialRobots_PC.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "game/tutorial/battle/BattleTutorialRobots.h"

namespace game {

using namespace engine;

BattleTutorialRobots& BattleTutorialRobots_PC::Robots() const {
    auto* robots = dynamic_cast<BattleTutorialRobots*>(battleTutorial.Get());
    if (!robots) throw std::runtime_error("BattleTutorialRobots_PC needs a BattleTutorialRobots");
    return *robots;
}

Routine BattleTutorialRobots_PC::Lessons() {
    BattleTutorialRobots& tutorial = Robots();
    return tutorial.OneAfterAnother(tutorial.GreetingsCommander(), MoveLesson(), RotateTurretLesson(),
                                    tutorial.PickUpBonusLesson(), FireLesson(), tutorial.KillEnemiesLesson());
}

Routine BattleTutorialRobots_PC::MoveLesson() {
    const Ref tutorial = &Robots();
    tutorial->MovementCheckpoint();
    co_yield Seconds(tutorial->delayBetweenLessons);
    BattleTutorial::SetCurrentBattleLesson(BattleLessons::move);
    auto step = tutorial->Start(tutorial->ShowTutorMessage(KEY_MOVE, VoiceEventKey::TankMoveLessonButtons));
    co_yield Until(step);
    SetBtnsSprite("tutor_arrow_btns");
    SetBtnsSprite(*sprAlt, "tutor_wasd_btns");
    BattleTutorialRobots::SwitchLegsOn();
    step = tutorial->Start(tutorial->OneAfterAnother(tutorial->CheckIfMoveLessonIsDone(), HideTutorMessage()));
    co_yield Until(step);
}

Routine BattleTutorialRobots_PC::RotateTurretLesson() {
    const Ref tutorial = &Robots();
    co_yield Seconds(tutorial->delayBetweenLessons);
    BattleTutorial::SetCurrentBattleLesson(BattleLessons::turret);
    auto step = tutorial->Start(tutorial->ShowTutorMessage(KEY_TURRET, VoiceEventKey::TurretLessonButtons));
    co_yield Until(step);
    SetBtnsSprite("tutor_qe_btns");
    SetBtnsSprite(*sprAlt, "tutor_zx_btns");
    step = tutorial->Start(tutorial->OneAfterAnother(tutorial->PractiseTurning(), HideTutorMessage()));
    co_yield Until(step);
}

Routine BattleTutorialRobots_PC::FireLesson() {
    const Ref tutorial = &Robots();
    BattleTutorial::SetCurrentBattleLesson(BattleLessons::fire);
    auto step = tutorial->Start(tutorial->ShowTutorMessage(KeyFire(), VoiceEventKey::FireLessonButtons));
    co_yield Until(step);
    SetBtnsSprite(*sprAlt, "tutor_space_btn");
    step = tutorial->Start(tutorial->OneAfterAnother(tutorial->CheckIfFireLessonIsDone(), HideTutorMessage()));
    co_yield Until(step);
}

} // namespace game
