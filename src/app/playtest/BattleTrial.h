#pragma once
#include <optional>
#include <string>
#include <vector>

#include "app/playtest/Stage.h"

namespace playtest {

struct BattlePlan {
    std::string map = "scnb_zgm_canyon"; ///< its scene
    bool isTeamMode = true;
    int players = 1;
    int vehicle = 0;            ///< 0: the first one
    bool hasBadNetwork = false; ///< 150 ms of delay, jitter and 5 % loss
    /// Seconds into the battle at which the master is cut off for good.
    std::optional<double> dropMaster{};
    std::string screenshot{}; ///< the first player's
    double screenshotAt = 0;  ///< seconds into the battle
    bool hasWindow = false;   ///< a person steers the first player, at the pace of the wall clock
    int leastKills = 15;
};

/// How a battle went, as lines like "kills 31".
struct BattleVerdict {
    std::vector<std::string> lines;
    std::vector<std::string> complaints; ///< none when it was good
};

/// Veterans go from the hangar through one battle of full length and back, steered by keys and clicks alone.
BattleVerdict PlayBattle(Stage& stage, const BattlePlan& plan);

/// What differs between the page after a battle and the gain of the stored account; empty when nothing does.
std::string CheckRewards(Player& player, const engine::Value& profileBefore);
/// A click on the button that leads to the hangar, if the battle is over; returns at once.
void LeaveFinalScoreboard(Player& player);

constexpr engine::NetworkConditions BAD_NETWORK{.delay = 0.075, .jitter = 0.03, .loss = 0.05}; ///< each way

} // namespace playtest
