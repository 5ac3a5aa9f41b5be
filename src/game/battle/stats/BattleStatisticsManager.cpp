#include "game/battle/stats/BattleStatisticsManager.h"

namespace game {
namespace {

// clang-format off
constexpr const char* BATTLE_KEYS[] = {
    "EarnedReloadSpeedBoosters", "EarnedMoveSpeedBoosters", "EarnedAttackBoosters", "EarnedHeals", "EarnedMines",
    "EarnedGold", "EarnedSilver", "EarnedExperience", "EarnedMissiles",
    "Shoots", "Shoots_SACLOS", "Shoots_IRCM", "Shoots_ATGW", "Shoots_AGS", "Shoots_MachineGun", "Shoots_Drone",
    "Hits", "Hits_AOE", "Hits_SACLOS", "Hits_ATGW", "Hits_AGS", "Hits_MachineGun", "Hits_Drone", "Hits_Landmine",
    "TakenHits", "TakenHits_SACLOS", "TakenHits_ATGW", "TakenHits_AGS", "TakenHits_MachineGun", "TakenHits_Drone",
    "TakenHits_Landmine",
    "GivenDamage", "TakenDamage", "GivenDamage_AOE", "GivenDamage_SACLOS", "GivenDamage_ATGW", "GivenDamage_AGS",
    "GivenDamage_MachineGun", "GivenDamage_Drone", "GivenDamage_Landmine",
    "TakenDamage_SACLOS", "TakenDamage_ATGW", "TakenDamage_AGS", "TakenDamage_MachineGun", "TakenDamage_Drone",
    "TakenDamage_Landmine",
    "Deaths", "Frags", "Accuracy", "Accuracy_SACLOS", "Accuracy_ATGW", "Accuracy_AGS", "Accuracy_MachineGun",
    "Drone_Activations", "Drone_AllHitsDistance", "AOE_AllHitsDistance", "LandMine_AllHitsDistance",
    "Mileage", "EarnedFuel", "MyPlayerId", "RoomLevel", "ProperEndBattle", BattleStatisticsManager::NETWORK_DISCONNECT,
    "TanksInRoomQuantity", "PlayedTime", "MaxKillsInARowPerBattle", "ConnectionFailed",
};
// clang-format on

} // namespace

BattleStatisticsManager::BattleCounters::BattleCounters() {
    for (const char* key : BATTLE_KEYS) try_emplace(key, 0);
}

void BattleStatisticsManager::ResetBattleStats() {
    for (auto& [name, count] : *BattleStats) count = 0;
}

} // namespace game
