/*
 * Shows on the map selection page how many players wait on each map, and remembers the room behind
 * each number. Opening the page connects to the network and starts a time limit; leaving it
 * disconnects and stops the limit. Room list updates and changes of mode lead to RefreshInfo,
 * which asks MatchMaker for a room per map and passes the counts to the tiles.
 */
#include "game/battle/matchmaking/RoomInfoManager.h"

#include "engine/rooms/Rooms.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/matchmaking/MatchMaker.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/maps/MapFramesCreator.h"
#include "game/hangar/maps/MapSelector.h"
#include "game/hangar/pages/GUIPager.h"

namespace game {

using namespace engine;

namespace {
constexpr std::string_view MAP_SELECTION_PAGE = "MapSelection";
} // namespace

// A mode or map not filled in yet gives an empty name, as the lookup creates the entry.
std::string RoomInfoManager::SelectRoomOrDefault(MapId mapId) { return RoomsShowedInHangar[GameData::Mode()][mapId]; }

void RoomInfoManager::OnCreated() {
    BattleConnectManager::AddNetworkMessageTarget(Object());
    Dispatcher::Subscribe(EventId::GameModeChanged, On<&RoomInfoManager::RefreshInfo>(this));
    GUIPager::OnPageChange->Add(On<&RoomInfoManager::OnPageChange>(this));
}

void RoomInfoManager::OnDestroyed() {
    BattleConnectManager::RemoveNetworkMessageTarget(Object());
    GUIPager::OnPageChange->Remove(On<&RoomInfoManager::OnPageChange>(this));
}

void RoomInfoManager::OnPageChange(const std::string& previous, const std::string& next) {
    if (next == MAP_SELECTION_PAGE) {
        RefreshInfo();
        GameManager::ConnectToNetwork();
        // The old limit is dropped first, so that only one runs.
        CancelTimed();
        After(MAP_SELECT_TIMEOUT, On<&RoomInfoManager::MapSelectTimeout>(this));
    } else if (previous == MAP_SELECTION_PAGE) {
        Rooms::Disconnect();
        // Otherwise the limit would later send him to the main menu from another page.
        CancelTimed();
    }
}

void RoomInfoManager::MapSelectTimeout() {
    Rooms::Disconnect();
    GUIPager::ToMainMenu();
}

void RoomInfoManager::OnNetworkRoomListUpdated() {
    isReceivedRoomListUpdate = true;
    RefreshInfo();
}

void RoomInfoManager::RefreshInfo() {
    if (GUIPager::ActivePageName() != MAP_SELECTION_PAGE) return;
    roomPlayers.clear();
    if (isReceivedRoomListUpdate) FillInfo();
    const int fewest = *GameData::isBotsEnabled ? *GameData::minBotCount : 0;
    for (const auto& tile : MapFramesCreator::MapSelectionFrames()) {
        // A map without an entry counts as 0, and the -1 given outside the lobby is raised as
        // well, so no tile shows less than the minimum of bots.
        if (tile) tile->SetPlayersCount(std::max(roomPlayers[tile->MapId], fewest), !isReceivedRoomListUpdate);
    }
}

void RoomInfoManager::FillInfo() {
    const auto vehicle = ProfileInfo::InstalledVehicleInfo();
    if (!vehicle) return;
    for (const auto& [mapId, map] : *GameData::availableMapsDic) {
        // Passing false keeps a mere look at the maps from creating rooms.
        const MatchMaker::Choice choice = MatchMaker::SelectNewRoom(mapId, false, vehicle->vehicleGroup);
        RoomsShowedInHangar[GameData::Mode()][mapId] = choice.name;
        roomPlayers[mapId] = choice.playersCount;
    }
}

} // namespace game
