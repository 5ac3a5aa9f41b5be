#pragma once
#include "game/tutorial/battle/BattleTutorial.h"

namespace game {

class SwipeLessonAnimation;

/// The battle tutorial of tanks: drive, turn the turret, pick up, fire, win.
class BattleTutorialTanks : public BattleTutorial {
public:
    float goalAngleTurretLesson = 35; ///< degrees from where the turret stood
    engine::Ref<SwipeLessonAnimation> swipeLessonAnimation = engine::needed;

    virtual Routine RotateTurretLesson();
    virtual Routine CheckIfTurretLessonIsDone() { return CheckIfTurretIsTurnedBy(goalAngleTurretLesson); }

    BOOST_DESCRIBE_CLASS(BattleTutorialTanks, (BattleTutorial), (goalAngleTurretLesson, swipeLessonAnimation), (), ())

protected:
    Routine Lessons() override;

private:
    Routine PractiseSwiping();
};

} // namespace game
