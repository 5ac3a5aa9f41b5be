// Which robot a bot drives: one of the room's level. In the lessons they are always the same two.
#include "game/battle/bots/BotDispatcher.h"

#include "engine/core/Log.h"
#include "engine/random/Random.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/matchmaking/MatchMaker.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/tools/clipmaker/SpawnDispatcher.h"

namespace game {

using namespace engine;

namespace {

bool MayBotsUse(const VehicleInfo& vehicle) {
    // Of the ids up to 20, multiples of 4 are left out: 3 and 18 may pass, 8 and 21 may not.
    return !vehicle.IsComingSoon() && !vehicle.IsHidden() && vehicle.Id() % 4 != 0 && vehicle.Id() <= 20;
}

} // namespace

void BotDispatcher::LoadTankInfo() {
    vehicleInfos.clear();
    for (const auto& vehicle : *GameData::vehiclesSortedByPosition) {
        // A group gets its entry only with its first usable vehicle, so no list in the map is
        // empty. ChooseVehicle relies on that when it draws an index.
        if (MayBotsUse(*vehicle)) vehicleInfos[vehicle->vehicleGroup].push_back(vehicle);
    }
}

std::shared_ptr<VehicleInfo> BotDispatcher::ChooseVehicle() {
    if (ClipMakerData::TempData->ActiveClipMode) return GetVehicleInfoForClipMaker();
    if (ProfileInfo::IsBattleTutorial()) {
        // The exchange reads the flag and clears it at once, so the fat bot comes first and the
        // standard one after it. An id that the catalogue lacks falls through to the usual choice
        // by level.
        const auto found = GameData::vehicleInfos->find(std::exchange(needSpawnFatBot, false)
                                                            ? GameData::TUTORIAL_FAT_BOT_VEHICLE_ID
                                                            : GameData::TUTORIAL_STANDART_BOT_VEHICLE_ID);
        if (found != GameData::vehicleInfos->end()) return found->second;
    }
    if (vehicleInfos.empty()) {
        Log::Error("The catalogue has no vehicle for bots");
        return nullptr;
    }
    int level = Rooms::Room().properties[RoomKey::LEVEL].AsInt();
    if (level == MatchMaker::SANDBOX_MATCHMAKING_GROUP) level = MatchMaker::SANDBOX_VEHICLE_GROUP;
    // With groups 1, 3 and 5, level 4 finds 5 and steps back to 3, and level 9 finds the end and
    // steps back to 5. Level 0 finds 1 and stays there, as nothing lies below.
    auto group = vehicleInfos.upper_bound(level);
    if (group != vehicleInfos.begin()) --group; // the level's own or the nearest lower one
    return group->second[static_cast<std::size_t>(Random::Range(0, static_cast<int>(group->second.size())))];
}

std::shared_ptr<VehicleInfo> BotDispatcher::GetVehicleInfoForClipMaker() const {
    const int wanted = *SpawnDispatcher::IDSpawnVehicle;
    for (const auto& [group, vehicles] : vehicleInfos) {
        // Searches only what LoadTankInfo has let in, so a vehicle that MayBotsUse refuses ends in
        // the error below.
        const auto found = std::ranges::find(vehicles, wanted, &VehicleInfo::Id);
        if (found != vehicles.end()) return *found;
    }
    Log::Error("Не найдена техника с ID {}", wanted);
    return nullptr;
}

} // namespace game
