/*
 * Declares the tank lessons for keys, where Lessons sets the order and calls the move, turret and
 * fire lessons declared below it.
 */
#pragma once
#include "game/tutorial/battle/BattleTutorial_PC_Part.h"

namespace game {

/// A tank's lessons for keys and mouse.
class BattleTutorialTanks_PC : public BattleTutorial_PC_Part {
public:
    // Passed to Teach as part of the prompt; the fire lesson asks KeyFire() instead.
    static constexpr const char* KEY_MOVE = "tutorialMessageKey_86";
    static constexpr const char* KEY_TURRET = "tutorialMessageKey_87";

    engine::Routine Lessons() override;

    BOOST_DESCRIBE_CLASS(BattleTutorialTanks_PC, (BattleTutorial_PC_Part), (), (), ())

protected:
    engine::Routine MoveLesson() override;

private:
    engine::Routine RotateTurretLesson();
    engine::Routine FireLesson();
};

} // namespace game
