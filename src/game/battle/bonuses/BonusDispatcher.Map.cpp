// The master tops up the bonuses on the map. Their number and the time of the next round are properties of the room,
// so the next master goes on where this one stopped.
#include "game/battle/bonuses/BonusDispatcher.h"

#include "engine/math/Numbers.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/bonuses/BonusPoints.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/flow/GoldRush.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/net/TankData.h"
#include "game/core/MiscTools.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/BattleOptions.h"

namespace game {

using namespace engine;

namespace {

constexpr std::string_view MISSILE_BONUS = "Bonus_Missile";

// A negative number reads as 0. Otherwise -2 in the room with a limit of 15 would ask for 17 new
// bonuses.
int MapBonusCount() { return std::max(0, Rooms::Room().properties[RoomKey::MAP_BONUS_COUNT].AsInt()); }

} // namespace

// Fills two parallel lists: the chance at an index belongs to the name at the same index.
void BonusDispatcher::SetChances() {
    const Http::BonusDispatcher& options = Options();
    // clang-format off
    const std::pair<std::string_view, int> kinds[] = {
        {"Bonus_Health",   options.healthBonusChance},
        {"Bonus_Fuel",     options.fuelBonusChance},
        {"Bonus_Attack",   options.attackBonusChance},
        {"Bonus_Reload",   options.reloadBonusChance},
        {"Bonus_Speedup",  options.speedupBonusChance},
        {"Bonus_Landmine", options.landmineBonusChance},
        {MISSILE_BONUS,    options.missileBonusChance},
    };
    // clang-format on
    mapBonusNames.clear();
    // Both lists are emptied first, so a second call replaces the kinds instead of doubling them.
    mapBonusChances.clear();
    for (const auto& [name, chance] : kinds) {
        mapBonusNames.emplace_back(name);
        mapBonusChances.push_back(chance);
    }
}

// Runs for as long as this client is master and ends by itself when it no longer is.
Routine BonusDispatcher::CheckRoomBonuses(bool iAmCreator) {
    // The chances come from the battle options, so wait for them. The tutorial doesn't wait, and
    // losing the mastership also ends the waiting.
    while (!GameManager::BattleOptionsReceived() && Rooms::IsMaster() && !ProfileInfo::IsBattleTutorial())
        co_yield NextFrame;
    if (!Rooms::IsMaster()) co_return;
    SetChances();
    double nextRefresh = Rooms::Room().properties[RoomKey::NEXT_BONUS_REFRESH].AsDouble();
    if (iAmCreator || nextRefresh <= 0) { // the creator may have left before his first round
        nextRefresh = Rooms::NetworkTime();
        Rooms::SetRoomProperties({{RoomKey::NEXT_BONUS_REFRESH, nextRefresh}});
    }
    // The pause stands in the loop's step, so `continue` passes through it too.
    for (; Rooms::IsMaster(); co_yield Seconds(1)) {
        GoldRush::FindHeir();
        if (Rooms::NetworkTime() < nextRefresh) continue;
        // Comes before the topping up, which reckons the shortfall from the room's number.
        RecountMapBonuses();
        if (CheckPlayersAmount() || ProfileInfo::IsBattleTutorial()) {
            // With 20 in the options the limit is 15; if 12 lie in the room, 3 are asked for. Zero
            // or less makes nothing.
            GenerateMapBonuses(std::clamp(Options().bonusesInRoom, 0, MAX_BONUSES_IN_ROOM) - MapBonusCount());
        }
        // Counted from the time that was due, not from now, so late checks don't shift the rounds:
        // due at 100 and noticed at 100.6, the next is at 130 with an interval of 30. After a long
        // gap the missed rounds follow a second apart.
        nextRefresh += std::max<double>(Options().bonusRefreshInterval, MIN_BONUS_REFRESH_INTERVAL);
        Rooms::SetRoomProperties({{RoomKey::NEXT_BONUS_REFRESH, nextRefresh}});
    }
}

// Everyone is compared with the first vehicle's clan: A, A, A fails, while A, A, B or a single
// player without a clan passes.
bool BonusDispatcher::CheckPlayersAmount() {
    const auto& vehicles = *BattleController::vehicleData;
    if (std::ssize(vehicles) < GameData::BonusChancesData->minPlayersForSpawn) return false;
    return std::ranges::any_of(vehicles, [&](const auto& entry) {
        const std::string& clan = entry.second->clanName;
        return clan.empty() || clan != vehicles.begin()->second->clanName;
    });
}

void BonusDispatcher::GenerateMapBonuses(int count) {
    if (count <= 0 || !Rooms::IsMaster() || !BattleController::CheckPlayersCount()) return;
    if (mapBonusNames.empty()) SetChances();
    int placed = 0;
    for (const std::string& name :
         MiscTools::GetRandomFromSeveral<std::string>(mapBonusChances, mapBonusNames, count)) {
        const auto point = BonusPoints::GetRandomPoint();
        // No point is free, so the rest of the round is dropped; only those placed so far are
        // counted.
        if (!point) break;
        // Locked here already, because the item locks its point only once it is loaded and made.
        // The next turn of this loop could draw the same point before that.
        BonusPoints::LockPoint(point->index);
        Announce(name, point->position, true,
                 {.amount = name == MISSILE_BONUS ? 1 : 0,
                  .appearanceTime = Rooms::NetworkTime() + MAP_BONUS_APPEARANCE_TIME,
                  .pointIndex = point->index});
        ++placed;
    }
    // One change of the room's number for the whole round, not one for each bonus.
    CountMapBonuses(placed);
}

// Corrects the room's number by the difference from what lies here: 3 lying against 5 noted gives
// -2.
void BonusDispatcher::RecountMapBonuses() {
    if (!BattleController::MyVehicle()) return; // those of the room may still be loading
    const auto lying = std::ranges::count_if(
        bonusItems, [](const Ref<BonusItem>& item) { return item && item->IsMapBonus() && !item->IsTaken(); });
    const int missing = static_cast<int>(lying) - MapBonusCount();
    if (missing != 0) CountMapBonuses(missing);
}

// The change is added to the floored number: 0 and -1 store -1, which reads as 0 again, so a later
// +3 gives 3.
void BonusDispatcher::CountMapBonuses(int change) {
    Rooms::SetRoomProperties({{RoomKey::MAP_BONUS_COUNT, WrapAdd(MapBonusCount(), change)}});
}

} // namespace game
