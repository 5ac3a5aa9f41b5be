// What the first battle teaches, and in which order: by fingers, and (`_PC`) by keys and mouse.
#include "game/tutorial/battle/BattleTutorialRobots.h"

#include "engine/content/Content.h"
#include "engine/core/App.h"
#include "engine/core/Time.h"
#include "engine/math/Rotations.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/battle/flow/BattleController.h"
#include "game/tutorial/battle/AutoaimingTutorial.h"
#include "game/tutorial/battle/BattleTutorialPoints.h"
#include "game/tutorial/battle/SwipeLessonAnimation.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void BattleTutorialRobots::OnCreated() {
    // If the battle's interface already exists, this call goes on into Init(), before the
    // checkpoints below are made. Whatever Init() runs at once must not need them.
    BattleTutorial::OnCreated();
    checkpoints = &Content::Instantiate(*TutorialCheckpoints, Vector3(0), NO_ROTATION);
    autoaimingTutorial = HomeApp().FindOne<AutoaimingTutorial>();
}

SceneObject& BattleTutorialRobots::MovementCheckpoint() const {
    if (!checkpoints->MovementCheckpoint) throw std::runtime_error("Не задана точка к которой будет двигаться робот");
    return *checkpoints->MovementCheckpoint;
}

// Init() calls this with false, so the robot starts with legs and torso off as well as sticks and
// guns.
void BattleTutorialRobots::SetActiveControls(bool activate) {
    BattleTutorial::SetActiveControls(activate);
    if (VehicleController* vehicle = BattleController::MyVehicle()) {
        vehicle->SetLegMoveSystemIsOn(activate);
        vehicle->SetSpineRotateSystemIsOn(activate);
    }
}

// Both switches are needed: SetActiveControls(false) turned off the stick and the legs separately,
// and either one alone leaves the robot standing.
void BattleTutorialRobots::SwitchLegsOn() {
    SwitchJoystickOn(0);
    if (VehicleController* vehicle = BattleController::MyVehicle()) vehicle->SetLegMoveSystemIsOn(true);
}

Routine BattleTutorialRobots::Lessons() {
    // All six routines are made here, but each runs only in its turn.
    return OneAfterAnother(GreetingsCommander(), MoveLesson(), RotateTurretLesson(), PickUpBonusLesson(), FireLesson(),
                           KillEnemiesLesson());
}

Routine BattleTutorialRobots_PC::Lessons() {
    auto& tutorial = Served<BattleTutorialRobots>();
    return tutorial.OneAfterAnother(tutorial.GreetingsCommander(), MoveLesson(), RotateTurretLesson(),
                                    tutorial.PickUpBonusLesson(), FireLesson(), tutorial.KillEnemiesLesson());
}

// A message outside the lessons: it announces none and waits for no goal, only for its delay, and
// then leaves.
Routine BattleTutorialRobots::ShowDialogMessage(std::string dialogKey, VoiceEventKey dialogSoundKey,
                                                float dialogDelay) {
    return OneAfterAnother(ShowTutorMessage(std::move(dialogKey), dialogSoundKey, dialogDelay), HideTutorMessage());
}

Routine BattleTutorialRobots::MoveLesson() {
    // The result is dropped on purpose: if the checkpoint is missing, this throws before the
    // message is shown, not in the middle of the practice.
    MovementCheckpoint();
    co_yield Seconds(delayBetweenLessons);
    SetCurrentBattleLesson(BattleLessons::move);
    // The legs are still off during these 3 seconds, so the message stands before the player can
    // walk.
    auto step = Start(ShowTutorMessage(KeyMove(), VoiceEventKey::TankMoveLessonJoystick, 3));
    co_yield Until(step);
    // CheckIfMoveLessonIsDone() ends this blinking when the goal is reached.
    ShowBlinking(GUIControlSpriteGroups::MoveJoystickSprites());
    SwitchLegsOn();
    step = Start(OneAfterAnother(CheckIfMoveLessonIsDone(), HideTutorMessage()));
    co_yield Until(step);
}

Routine BattleTutorialRobots::CheckIfMoveLessonIsDone() {
    const Ref vehicle = BattleController::MyVehicle();
    // Without an own vehicle the wait ends at once, and the lesson isn't reported as accomplished.
    if (!vehicle) co_return;
    const Ref goal = &MovementCheckpoint();
    float seconds = 0;
    // The distance is measured in a straight line, height included. At 20.5 metres the wait goes
    // on, at 20 it ends, and a robot that already stands there finishes without a frame of
    // waiting.
    while (glm::distance(vehicle->Object().Position(), goal->Position()) > MIN_DISTANCE_TO_MOVE_POINT) {
        if (arrow->IsSwitchedOn()) {
            TurnArrow(*goal);
        } else if ((seconds += Time::Delta()) > SECONDS_WITHOUT_ARROW) {
            SetUpArrow();
            arrow->SetActive(true);
        }
        co_yield NextFrame;
    }
    arrow->SetActive(false);
    // The lesson for keys uses this routine without starting any blinking; then nothing is stopped
    // and the sprites just become opaque.
    EndBlinking(GUIControlSpriteGroups::MoveJoystickSprites());
    ReportAccomplished(BattleLessons::move);
}

Routine BattleTutorialRobots::RotateTurretLesson() {
    co_yield Seconds(delayBetweenLessons);
    SetCurrentBattleLesson(BattleLessons::turret);
    auto step = Start(ShowTutorMessage(KeyTurret(), VoiceEventKey::TurretLessonTouch));
    co_yield Until(step);
    // Plays beside the practice and stops before the message leaves.
    swipeLessonAnimation->Play();
    step = Start(PractiseTurning());
    co_yield Until(step);
    swipeLessonAnimation->Stop();
    step = Start(HideTutorMessage());
    co_yield Until(step);
}

Routine BattleTutorialRobots::PractiseTurning() {
    const Ref vehicle = BattleController::MyVehicle();
    // With no vehicle the practice ends at once, and the lesson goes on to hide its message.
    if (!vehicle) co_return;
    vehicle->SetLegMoveSystemIsOn(false);
    vehicle->SetSpineRotateSystemIsOn(true);
    const auto goal = Start(CheckIfTurretLessonIsDone());
    co_yield Until(goal);
    // Only the legs are given back; the torso stays on for the lessons that follow.
    vehicle->SetLegMoveSystemIsOn(true);
}

Routine BattleTutorialRobots::CheckIfTurretLessonIsDone() { return CheckIfTurretIsTurnedBy(goalAngleTurretLesson); }

// --- With keys and mouse

Routine BattleTutorialRobots_PC::MoveLesson() {
    const Ref tutorial = &Served<BattleTutorialRobots>();
    tutorial->MovementCheckpoint();
    co_yield Seconds(tutorial->delayBetweenLessons);
    BattleTutorial::SetCurrentBattleLesson(BattleLessons::move);
    // Started on the tutorial, so that a skip, which stops the tutorial's routines, ends this step
    // too.
    auto step = tutorial->Start(tutorial->ShowTutorMessage(KEY_MOVE, VoiceEventKey::TankMoveLessonButtons));
    co_yield Until(step);
    // The pictures of the keys appear after the message's delay, just before the legs start to
    // obey.
    SetBtnsSprite("tutor_arrow_btns");
    SetBtnsSprite(*sprAlt, "tutor_wasd_btns");
    BattleTutorialRobots::SwitchLegsOn();
    // HideTutorMessage() is this part's own, which also removes the pictures; the tutorial's would
    // leave them standing.
    step = tutorial->Start(tutorial->OneAfterAnother(tutorial->CheckIfMoveLessonIsDone(), HideTutorMessage()));
    co_yield Until(step);
}

Routine BattleTutorialRobots_PC::RotateTurretLesson() {
    const Ref tutorial = &Served<BattleTutorialRobots>();
    co_yield Seconds(tutorial->delayBetweenLessons);
    // Teach() has no pause before its message, hence the wait above. The practice itself is the
    // one that touch players get.
    const auto lesson = tutorial->Start(
        Teach({BattleLessons::turret, KEY_TURRET, VoiceEventKey::TurretLessonButtons, "tutor_qe_btns", "tutor_zx_btns"},
              tutorial->PractiseTurning()));
    co_yield Until(lesson);
}

Routine BattleTutorialRobots_PC::FireLesson() {
    return Teach({BattleLessons::fire, KeyFire(), VoiceEventKey::FireLessonButtons, "", "tutor_space_btn"},
                 battleTutorial->CheckIfFireLessonIsDone());
}

} // namespace game
