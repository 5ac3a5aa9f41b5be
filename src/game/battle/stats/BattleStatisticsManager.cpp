/*
 * Counts what the local player does in a battle. OnCreated subscribes the handlers to game events;
 * they turn a shell or bonus type into the name of a counter by way of tables and add to the
 * shared BattleStats. Handlers whose events carry a player id compare it with the own one first.
 * Time, score, mileage and accuracy are not counted by events but copied in by
 * SetOtherBattleStats, which needs the vehicle to exist still. The battle closes when the own tank
 * runs out of time or when it is broken off.
 */
#include "game/battle/stats/BattleStatisticsManager.h"

#include <algorithm>

#include "engine/math/Numbers.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/battle/stats/StatTable.h"
#include "game/core/DT.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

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

/// The counters of one kind of shell; none where it counts nothing.
struct WeaponKeys {
    GunShellInfo::ShellType shell;
    // Null names go to Add as they are, and it skips them, so the handlers need no checks of their
    // own.
    const char *shots, *hits, *damage, *distance, *takenHits, *takenDamage;
};
using Shell = GunShellInfo::ShellType;
// SplashUsual shares the counters of Usual for shots and for everything taken, but its hits and
// damage given go to the AOE ones. CountAoeDamage is what brings splash into "Hits" and
// "GivenDamage"; without it these shots would lower the accuracy as misses.
constexpr WeaponKeys WEAPON_KEYS[] = {
    {Shell::Usual,          "Shoots",            "Hits",            "GivenDamage",            {},                         "TakenHits",            "TakenDamage"},
    {Shell::Missile_SACLOS, "Shoots_SACLOS",     "Hits_SACLOS",     "GivenDamage_SACLOS",     {},                         "TakenHits_SACLOS",     "TakenDamage_SACLOS"},
    {Shell::IRCM,           "Shoots_IRCM",       {},                {},                       {},                         {},                     {}},
    {Shell::Landmine,       {},                  "Hits_Landmine",   "GivenDamage_Landmine",   "LandMine_AllHitsDistance", "TakenHits_Landmine",   "TakenDamage_Landmine"},
    {Shell::Missile_ATGW,   "Shoots_ATGW",       "Hits_ATGW",       "GivenDamage_ATGW",       {},                         "TakenHits_ATGW",       "TakenDamage_ATGW"},
    {Shell::Grenade_AGS,    "Shoots_AGS",        "Hits_AGS",        "GivenDamage_AGS",        {},                         "TakenHits_AGS",        "TakenDamage_AGS"},
    {Shell::MachineGun,     "Shoots_MachineGun", "Hits_MachineGun", "GivenDamage_MachineGun", {},                         "TakenHits_MachineGun", "TakenDamage_MachineGun"},
    {Shell::Drone,          "Shoots_Drone",      "Hits_Drone",      "GivenDamage_Drone",      "Drone_AllHitsDistance",    "TakenHits_Drone",      "TakenDamage_Drone"},
    {Shell::SplashUsual,    "Shoots",            "Hits_AOE",        "GivenDamage_AOE",        "AOE_AllHitsDistance",      "TakenHits",            "TakenDamage"},
};

// Each type stands here once, so an item raises one counter at most. Types that are not listed
// count nothing.
constexpr std::pair<BonusType, const char*> ITEM_KEYS[] = {
    {BonusType::Fuel,         "EarnedFuel"},
    {BonusType::Reload,       "EarnedReloadSpeedBoosters"},
    {BonusType::Boost,        "EarnedMoveSpeedBoosters"},
    {BonusType::Attack,       "EarnedAttackBoosters"},
    {BonusType::Landmine,     "EarnedMines"},
    {BonusType::Health,       "EarnedHeals"},
    {BonusType::MissileShell, "EarnedMissiles"},
};
// clang-format on

WeaponKeys KeysOfShell(int shellType) {
    // An unknown shell type gets a row of nulls, so its events change no counter.
    const auto found = std::ranges::find(WEAPON_KEYS, static_cast<Shell>(shellType), &WeaponKeys::shell);
    return found == std::end(WEAPON_KEYS) ? WeaponKeys{} : *found;
}

bool IsOwnId(int playerId) { return playerId == BattleController::MyPlayerId(); }

// The two flags exclude each other, so both are written together. CalcOverallBattleStatistics
// counts the battle only when "ProperEndBattle" is 1.
void MarkProperEnd() {
    BattleStatisticsManager::BattleStats["ProperEndBattle"] = 1;
    BattleStatisticsManager::BattleStats[BattleStatisticsManager::NETWORK_DISCONNECT] = 0;
}

} // namespace

BattleStatisticsManager::BattleCounters::BattleCounters() {
    for (const char* key : BATTLE_KEYS) try_emplace(key, 0);
}

// Sets the values to 0 but keeps the names, so the full set from the constructor stays in the
// table.
void BattleStatisticsManager::ResetBattleStats() {
    for (auto& [name, count] : *BattleStats) count = 0;
}

// Writes values rather than adding them, so a repeated call merely refreshes the figures. Without
// a vehicle it changes nothing, and the earlier ones remain.
void BattleStatisticsManager::SetOtherBattleStats() {
    const VehicleController* vehicle = BattleController::MyVehicle();
    if (!vehicle) return;
    BattleStats["PlayedTime"] = Truncate(BattleController::TimeInBattleNetwork());
    // The vehicle's score may be absent; experience, frags and deaths then keep their values while
    // the rest is still updated.
    if (const auto& score = vehicle->Statistics()) {
        BattleStats["EarnedExperience"] = score->score;
        BattleStats["Frags"] = score->kills;
        BattleStats["Deaths"] = score->deaths;
    }
    BattleStats["Mileage"] = Truncate(vehicle->Odometer());
    for (const std::string weapon : AIMED_WEAPONS) {
        const auto shoots = static_cast<float>(BattleStats["Shoots" + weapon]);
        const auto hits = static_cast<float>(BattleStats["Hits" + weapon]);
        // Rounded down, unlike the accuracy for life: 3 hits of 7 shots are 42.86 percent, which
        // gives 42 here and 43 there. Without shots there is nothing to divide by, and the old
        // value stays.
        if (shoots > 0) BattleStats["Accuracy" + weapon] = Truncate(hits * 100 / shoots);
    }
    BattleStats["MyPlayerId"] = BattleController::MyPlayerId();
}

void BattleStatisticsManager::OnCreated() {
    // A second copy must leave before it subscribes, or each event would be counted twice in the
    // shared counters.
    if (!ClaimInstance()) {
        DT::LogError("There are more than one BattleStatisticsManager on scene");
        DT::LogError("First one: {0}", MiscTools::GetFullTransformName(&Instance()->Object()));
        DT::LogError("Second one: {0}", MiscTools::GetFullTransformName(&Object()));
        return;
    }
    *isRoomFull = false;
    *StatTable::IsEnoughPlayers = false;

    using Self = BattleStatisticsManager;
    Dispatcher::Subscribe(EventId::MyTankShots, On<&Self::CountShot>(this));
    Dispatcher::Subscribe(EventId::TankTakesDamage, On<&Self::CountGivenDamage>(this));
    Dispatcher::Subscribe(EventId::TankKilled, On<&Self::CountKillsInARow>(this));
    Dispatcher::Subscribe(EventId::TankOutOfTime, On<&Self::OnTankOutOfTime>(this));
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&Self::OnMainTankAppeared>(this));
    Dispatcher::Subscribe(EventId::LeftRoom, On<&Self::OnLeftRoom>(this));
    Dispatcher::Subscribe(EventId::TankJoinedBattle, On<&Self::OnTankJoinedBattle>(this));
    Dispatcher::Subscribe(EventId::ItemTaken, On<&Self::CountItem>(this), 4);
    // Gold and silver share a handler, which tells them apart by the event's id.
    Dispatcher::Subscribe(EventId::GoldAcquired, On<&Self::CountMoney>(this));
    Dispatcher::Subscribe(EventId::SilverAcquired, On<&Self::CountMoney>(this));
    Dispatcher::Subscribe(EventId::TroubleDisconnect, On<&Self::OnBattleBrokenOff>(this));
    Dispatcher::Subscribe(EventId::PlayerFled, On<&Self::OnBattleBrokenOff>(this));
    Dispatcher::Subscribe(EventId::DroneActivated, On<&Self::CountDrone>(this));
    Dispatcher::Subscribe(EventId::AoeAverageDamagePerHit, On<&Self::CountAoeDamage>(this));
    Dispatcher::Subscribe(EventId::TankDamageCalculated, On<&Self::CountTakenDamage>(this));
}

void BattleStatisticsManager::OnDestroyed() { ReleaseInstance(); }

void BattleStatisticsManager::CountShot(EventId, const EventInfo* info) {
    // The event carries the shell type but no player, so each one is counted as an own shot. A
    // landmine has no counter for shots and adds nothing.
    Add(*BattleStats, KeysOfShell(As<EventInfo_I>(info).int1).shots, 1);
}

// Counts a hit when the attacker is the local player. An ATGW event with damage 120 and 2 hits
// adds 120 to "GivenDamage_ATGW" and 2 to "Hits_ATGW"; its distance has no counter and is dropped.
void BattleStatisticsManager::CountGivenDamage(EventId, const EventInfo* info) {
    const auto& hit = As<EventInfo_U>(info); // victim, damage, attacker, shell, hits, point, distance
    if (!IsOwnId(hit[2].AsInt())) return;
    const WeaponKeys keys = KeysOfShell(hit[3].AsInt());
    Add(*BattleStats, keys.damage, hit[1].AsInt());
    Add(*BattleStats, keys.hits, hit[4].AsInt());
    Add(*BattleStats, keys.distance, hit[6].AsInt());
}

// Adds one hit for each event, however great the damage, to the plain counters that also serve the
// guns. The AOE counters are fed separately, by CountGivenDamage.
void BattleStatisticsManager::CountAoeDamage(EventId, const EventInfo* info) {
    const auto& hit = As<EventInfo_II>(info);
    if (!IsOwnId(hit.int1)) return;
    Add(*BattleStats, "GivenDamage", hit.int2);
    Add(*BattleStats, "Hits", 1);
}

void BattleStatisticsManager::CountTakenDamage(EventId, const EventInfo* info) {
    // The values are laid out differently from those in CountGivenDamage: the hits are at 2 here
    // and at 4 there, while the shell is at 3 in both.
    const auto& hit = As<EventInfo_U>(info); // victim, damage, hits, shell
    const VehicleController* vehicle = BattleController::MyVehicle();
    // Damage counts only for the own vehicle, and only while it is available.
    if (!IsOwnId(hit[0].AsInt()) || !vehicle || !vehicle->IsAvailable()) return;
    const WeaponKeys keys = KeysOfShell(hit[3].AsInt());
    Add(*BattleStats, keys.takenDamage, hit[1].AsInt());
    Add(*BattleStats, keys.takenHits, hit[2].AsInt());
}

void BattleStatisticsManager::CountKillsInARow(EventId, const EventInfo* info) {
    const auto& kill = As<EventInfo_III>(info);
    // The own death is tested first, so a kill in which the player is on both sides ends the run
    // and does not extend it.
    if (IsOwnId(kill.int1)) {
        killsInARow = 0;
    } else if (IsOwnId(kill.int2)) {
        int& longest = BattleStats["MaxKillsInARowPerBattle"];
        // The run grows before it is compared, so the first kill already gives 1. After three
        // kills, a death and two more kills the record is still 3.
        longest = std::max(longest, ++killsInARow);
    }
}

void BattleStatisticsManager::CountItem(EventId, const EventInfo* info) {
    const auto& item = As<EventInfo_III>(info);
    // The third number is the player who took the item; what others pick up is ignored.
    if (!IsOwnId(item.int3)) return;
    for (const auto& [type, key] : ITEM_KEYS) {
        if (type == static_cast<BonusType>(item.int1)) Add(*BattleStats, key, 1);
    }
}

void BattleStatisticsManager::CountMoney(EventId id, const EventInfo* info) {
    Add(*BattleStats, id == EventId::GoldAcquired ? "EarnedGold" : "EarnedSilver", As<EventInfo_I>(info).int1);
}

void BattleStatisticsManager::CountDrone() { Add(*BattleStats, "Drone_Activations", 1); }

// The level is read once the own tank has appeared, from the properties of the room that it is in.
void BattleStatisticsManager::OnMainTankAppeared() {
    BattleStats["RoomLevel"] = Rooms::Room().properties["lv"].AsInt();
}

void BattleStatisticsManager::OnTankJoinedBattle() {
    // Stays true once the number has been reached, even if vehicles leave later; OnCreated sets it
    // back. The comparison is made by value, though one side is an unsigned size and the other may
    // be signed.
    if (std::cmp_equal(BattleController::allVehicles->size(), *GameData::maxPlayers)) *isRoomFull = true;
}

void BattleStatisticsManager::OnTankOutOfTime(EventId, const EventInfo* info) {
    const int playerId = As<EventInfo_I>(info).int1;
    if (IsOwnId(playerId)) {
        // The flags are set before the battle is completed, so that CompleteBattle already finds
        // it marked as properly ended.
        MarkProperEnd();
        CompleteBattle();
        return;
    }
    // Another player's figures are kept under his id, apart from the list of vehicles. Bots and
    // vehicles without statistics are left out, and a repeated event replaces the entry.
    const VehicleController* vehicle = BattleController::FindVehicle(playerId);
    if (vehicle && vehicle->Statistics() && !vehicle->IsBot()) OutOfTimeVehicles[playerId] = vehicle->Statistics();
}

void BattleStatisticsManager::OnBattleBrokenOff(EventId id, const EventInfo*) {
    SetOtherBattleStats(); // the vehicle goes with the room, before the player does
    // When CompleteBattle returns true, the break counts as a proper end and the rank is left
    // alone. Otherwise the rank records whether the player fled, which is a lost place, or was
    // disconnected.
    if (CompleteBattle()) return MarkProperEnd();
    *StatTable::MyVehicleRank = id == EventId::PlayerFled ? StatTable::PLACE_LOST : StatTable::PLACE_DISCONNECTED;
}

} // namespace game
