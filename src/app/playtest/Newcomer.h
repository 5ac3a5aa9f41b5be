#pragma once
#include <optional>

#include "engine/math/Vectors.h"
#include "engine/value/Enum.h"

namespace playtest {

class Player;
class Stage;

/// What the screen asks of a new player, in its order.
ENUM(FirstSteps, int, agreement, greetings, move, turret, pickUpBonus, fire, killEnemies, result, reward, enterName,
     goToBattle, firstBattle, toArmory, buyModule, deliverModule, leaveArmory, toSecondBattle, secondBattle,
     toCamouflages, buyCamouflage, leaveCamouflages, toThirdBattle, thirdBattle, toRobots, selectRobot, buyRobot,
     leaveRobots, toFourthBattle, fourthBattle)

/// Plays a new player's first day, by touches or by keys and mouse: he does what the guide says and follows the arrows.
/// In the real battles he only stands there, so he earns the least that anybody can.
class Newcomer {
public:
    static constexpr const char* NAME = "Rookie";

    Newcomer(Stage& stage, Player& player) : stage(stage), player(player) {}

    /// From the vehicle: the arrow hangs before the camera, and who follows that walks past a bonus.
    static engine::Vector3 WayToNearestBonus();

    /// None between two steps.
    std::optional<FirstSteps> Step();
    /// Waits for the next one.
    FirstSteps AwaitStep();
    /// Does all that is asked before that step; throws when he is stuck or has passed it.
    void GoOnTo(FirstSteps goal);
    /// The pixel on which the hangar's arrow is set; none while none is seen. Two arrows throw.
    std::optional<engine::Vector2> PointedAt();

private:
    /// What his hands do for a moment.
    struct Moves {
        float turn = 0; ///< degrees to the right
        bool walks = false;
        bool fires = false;
    };

    std::optional<FirstSteps> StepOfArrow();
    void Do(FirstSteps step);
    void GoThroughBattlePages();
    void Make(const Moves& moves);
    void FollowArrow(bool fights);

    Stage& stage;
    Player& player;
};

} // namespace playtest
