#pragma once
#include <map>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "engine/rooms/RoomCallbacks.h"
#include "game/data/GameMode.h"
#include "game/data/MapId.h"

namespace game {

/// While the player chooses a map, finds the room that each map would lead him to and shows how many play there.
class RoomInfoManager : public engine::Component, public engine::RoomCallbacks {
public:
    static constexpr double MAP_SELECT_TIMEOUT = 40; ///< seconds

    /// Names of rooms; empty where none fitted.
    static inline engine::PerApp<std::map<GameMode, std::map<MapId, std::string>>> RoomsShowedInHangar;
    /// In the current game mode.
    static std::string SelectRoomOrDefault(MapId mapId);

    void RefreshInfo();
    void FillInfo();
    void MapSelectTimeout();

    void OnCreated() override;
    void OnDestroyed() override;
    void OnNetworkRoomListUpdated() override;
    void OnNetworkDisconnected() override { isReceivedRoomListUpdate = false; }

    BOOST_DESCRIBE_CLASS(RoomInfoManager, (engine::Component), (), (), ())

private:
    void OnPageChange(const std::string& previous, const std::string& next);

    std::map<MapId, int> roomPlayers;
    bool isReceivedRoomListUpdate = false;
};

} // namespace game
