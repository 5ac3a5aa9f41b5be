#pragma once
#include "engine/content/Template.h"
#include "game/tutorial/battle/BattleTutorial_PC_Part.h"

namespace game {

class AutoaimingTutorial;
class BattleTutorialPoints;
class SwipeLessonAnimation;

/// The battle tutorial of walking robots: walk to a checkpoint, turn the torso, pick up, fire, win. Legs and torso are
/// switched on each by its own lesson.
class BattleTutorialRobots : public BattleTutorial {
public:
    static constexpr float MIN_DISTANCE_TO_MOVE_POINT = 20; ///< metres
    static constexpr float SECONDS_WITHOUT_ARROW = 10;

    engine::Template<BattleTutorialPoints> TutorialCheckpoints = engine::needed;
    float goalAngleTurretLesson = 35; ///< degrees
    engine::Ref<SwipeLessonAnimation> swipeLessonAnimation = engine::needed;

    BattleTutorialPoints* TutorialCheckpointsInstance() const { return checkpoints.Get(); }
    /// Throws when content has none.
    engine::SceneObject& MovementCheckpoint() const;
    static void SwitchLegsOn();

    void SetActiveControls(bool activate) override;
    Routine MoveLesson() override;
    Routine CheckIfMoveLessonIsDone() override;
    /// The torso is given to the player, and the legs are taken from him until he has turned it.
    Routine PractiseTurning();
    virtual Routine CheckIfTurretLessonIsDone();
    Routine ShowDialogMessage(std::string dialogKey, VoiceEventKey dialogSoundKey, float dialogDelay);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(BattleTutorialRobots, (BattleTutorial),
                         (TutorialCheckpoints, goalAngleTurretLesson, swipeLessonAnimation), (), ())

protected:
    Routine Lessons() override;
    virtual Routine RotateTurretLesson();

    engine::Ref<AutoaimingTutorial> autoaimingTutorial; ///< of the scene, for an order of lessons that wants it

private:
    engine::Ref<BattleTutorialPoints> checkpoints;
};

/// The walking robot's lessons for keys and mouse.
class BattleTutorialRobots_PC : public BattleTutorial_PC_Part {
public:
    static constexpr const char* KEY_MOVE = "tutorialMessageKey_86";
    static constexpr const char* KEY_TURRET = "tutorialMessageKey_87";

    engine::Routine Lessons() override;

    BOOST_DESCRIBE_CLASS(BattleTutorialRobots_PC, (BattleTutorial_PC_Part), (), (), ())

protected:
    engine::Routine MoveLesson() override;

private:
    engine::Routine RotateTurretLesson();
    engine::Routine FireLesson();
};

} // namespace game
