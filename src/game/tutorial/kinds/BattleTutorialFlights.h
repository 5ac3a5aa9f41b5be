#pragma once
#include "game/tutorial/battle/BattleTutorial.h"

namespace game {

/// The battle tutorial of what always flies ahead: steer, open the throttle, pick up, fire, win.
class BattleTutorialFlights : public BattleTutorial {
public:
    static constexpr float MIN_THROTTLE_LEVEL = 0.1f; ///< only what is flown above it counts

    static void SwitchThrottle(bool on);

    float goalAngleMoveLesson = 0; ///< degrees, summed over all turns, pitches and rolls

    std::string KeyMove() const override { return "tutorialMessage_14"; }
    virtual std::string KeyThrottle() const { return "tutorialMessage_15"; }

    void SetActiveControls(bool activate) override;
    Routine MoveLesson() override;
    Routine CheckIfMoveLessonIsDone() override;
    Routine ThrottleLesson();
    /// Its goal is `goalDistanceMoveLesson`.
    Routine CheckIfThrottleLessonIsDone();
    /// Switches the throttle as the lesson begins.
    Routine WithThrottle(bool on, Routine lesson);

    BOOST_DESCRIBE_CLASS(BattleTutorialFlights, (BattleTutorial), (goalAngleMoveLesson), (), ())

protected:
    Routine Lessons() override;
};

/// Its arrow hangs before the lens, which trails behind the camera's own object.
class BattleTutorialSpaceships : public BattleTutorialFlights {
public:
    void SetUpArrow() override { SetUpArrowOnFlightCamera(); }

    BOOST_DESCRIBE_CLASS(BattleTutorialSpaceships, (BattleTutorialFlights), (), (), ())
};

} // namespace game
