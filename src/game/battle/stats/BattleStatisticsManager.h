#pragma once
#include <string>

#include "engine/core/PerApp.h"
#include "engine/value/OrderedMap.h"

namespace game {

/// Counts what the player does in battles. For now the counters of his whole life, which travel with the profile.
class BattleStatisticsManager {
public:
    using Counters = engine::OrderedMap<std::string, int>;

    /// In the order in which they are stored.
    static inline engine::PerApp<Counters> OverallBattleStats{Counters{
        {"TotalEarnedReloadSpeedBoosters", 0},
        {"TotalEarnedMoveSpeedBoosters", 0},
        {"TotalEarnedAttackBoosters", 0},
        {"TotalEarnedHeals", 0},
        {"TotalEarnedMines", 0},
        {"TotalEarnedGold", 0},
        {"TotalEarnedSilver", 0},
        {"TotalEarnedExperience", 0},
        {"TotalShoots", 0},
        {"TotalShoots_SACLOS", 0},
        {"TotalShoots_IRCM", 0},
        {"TotalShoots_ATGW", 0},
        {"TotalShoots_AGS", 0},
        {"TotalShoots_MachineGun", 0},
        {"TotalHits", 0},
        {"TotalHits_SACLOS", 0},
        {"TotalHits_ATGW", 0},
        {"TotalHits_AGS", 0},
        {"TotalHits_MachineGun", 0},
        {"TotalGivenDemage", 0},
        {"TotalGivenDamage_SACLOS", 0},
        {"TotalGivenDamage_ATGW", 0},
        {"TotalGivenDamage_AGS", 0},
        {"TotalGivenDamage_MachineGun", 0},
        {"TotalGivenDamage_Drone", 0},
        {"TotalDrone_Activations", 0},
        {"TotalDeaths", 0},
        {"TotalFrags", 0},
        {"TotalMileage", 0},
        {"TotalEarnedFuel", 0},
        {"BattlesCount", 0},
        {"OverralAccuracy", 0},
        {"OverralAccuracy_SACLOS", 0},
        {"OverralAccuracy_ATGW", 0},
        {"OverralAccuracy_AGS", 0},
        {"OverralAccuracy_MachineGun", 0},
        {"TotalPlayedTime", 0},
        {"MaxKillsInARow", 0},
    }};

    /// Replaces them by the stored JSON object; anything else leaves them as they are. False when a member of it is no
    /// number, which leaves them too.
    static bool SetOverallBattleStatsDictionary(const std::string& json);
    /// Counters of the current battle, by name.
    static inline engine::PerApp<Counters> BattleStats;
    /// All to 0, before a battle.
    static void ResetBattleStats();
    // Of the current battle's table.
    static int MyVehicleRank() { return *myVehicleRank; } ///< place, from 1; 0 without a table
    static bool IsEnoughPlayers() { return *isEnoughPlayers; }
    static int FriendTeamScore() { return *friendTeamScore; }
    static int EnemyTeamScore() { return *enemyTeamScore; }

    /// Lifetime battles that ended regularly.
    static int BattlesCount();

private:
    static inline engine::PerApp<int> myVehicleRank{0};
    static inline engine::PerApp<bool> isEnoughPlayers{false};
    static inline engine::PerApp<int> friendTeamScore{0};
    static inline engine::PerApp<int> enemyTeamScore{0};
};

} // namespace game
