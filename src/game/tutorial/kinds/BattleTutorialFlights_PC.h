/*
 * Declares a run of key lessons whose order Lessons sets, while derived classes may replace single
 * lessons.
 */
#pragma once
#include "game/tutorial/battle/BattleTutorial_PC_Part.h"

namespace game {

/// The lessons for keys of any `BattleTutorialFlights`.
class BattleTutorialFlights_PC : public BattleTutorial_PC_Part {
public:
    static constexpr const char* KEY_MOVE = "tutorialMessageKey_14";
    static constexpr const char* KEY_THROTTLE = "tutorialMessageKey_15";

    engine::Routine Lessons() override;

    BOOST_DESCRIBE_CLASS(BattleTutorialFlights_PC, (BattleTutorial_PC_Part), (), (), ())

protected:
    engine::Routine MoveLesson() override;
    // Lessons calls this and FireLesson virtually, so an override takes its place without a new
    // order.
    virtual engine::Routine ThrottleLesson();
    virtual engine::Routine FireLesson();
};

} // namespace game
