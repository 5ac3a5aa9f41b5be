#pragma once
#include "engine/rooms/RoomOptions.h"
#include "engine/rooms/RoomProtocol.h"

namespace engine {

/// What a component hears of the realtime service once its object is among the receivers (`Rooms::AddReceiver`).
/// All of it comes at the start of a later frame, never inside the call that caused it; only own property sets are
/// announced at once.
class RoomCallbacks {
public:
    virtual ~RoomCallbacks() = default;

    virtual void OnNetworkConnected() {}
    virtual void OnNetworkRoomListUpdated() {}              ///< once in the lobby, also when empty, then on changes
    virtual void OnNetworkConnectFailed(DisconnectCause) {} ///< an attempt failed
    virtual void OnNetworkConnectionBroken(DisconnectCause) {}
    virtual void OnNetworkDisconnected() {} ///< after a broken connection and after `Disconnect`

    virtual void OnNetworkCreatedRoom() {} ///< then `OnNetworkJoinedRoom` too
    virtual void OnNetworkJoinedRoom() {}
    virtual void OnNetworkCreateFailed(RoomError, const std::string& /*text*/) {}
    virtual void OnNetworkJoinFailed(RoomError, const std::string& /*text*/) {}
    virtual void OnNetworkLeftRoom() {}

    virtual void OnNetworkPlayerJoined(const NetworkPlayer&) {}
    /// The list and the master are up to date, the player's objects are still there.
    virtual void OnNetworkPlayerLeft(const NetworkPlayer&) {}
    virtual void OnNetworkMasterSwitched(const NetworkPlayer& /*master*/) {}
    /// Changed entries only; a removed one has the value none.
    virtual void OnNetworkCustomRoomPropertiesChanged(const Value::Table&) {}
    virtual void OnNetworkPlayerPropertiesChanged(const NetworkPlayer&, const Value::Table&) {}
};

} // namespace engine
