#pragma once
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/rooms/RoomCallbacks.h"
#include "game/battle/net/PlayerDisconnectInfo.h"
#include "game/core/scene/Singleton.h"

namespace game {
class EventInfo;
class PlayerStat;
class TankData;
class VehicleController;
enum class EventId : int;
} // namespace game

namespace game::Disconnect {

/// Keeps a battle's connection: turns the realtime service's callbacks into bus events, reconnects after a loss, leaves
/// in good order, and as master keeps the places of players who dropped out. It starts the set of receivers anew, so a
/// scene lists it before all other battle managers.
///
/// On `BeforeReconnecting` a component of the battle ends what runs for the lost vehicle and forgets whom it knows by
/// his id, so that the next `MainTankAppeared` finds it as at the battle's start. What must last goes through
/// `StoreValue`.
class BattleConnectManager : public engine::Component,
                             public engine::RoomCallbacks,
                             public Singleton<BattleConnectManager, SecondCopy::Replaces> {
public:
    ENUM_IN_CLASS(CatcherState, int, Sleep = 0, InBattle = 1, InRoom = 2, Connected = 3, Reconnecting = 4,
                  ReconnectNeeded = 5, CannotConnect = 6, WaitingMasterResponse = 7, ForcedDisconnect = 8)

    // What the game's server is told of a battle's end
    static constexpr const char* NORMAL_DISCONNECT_CAUSE = "NormalDisconnectForUserRequest";
    static constexpr const char* FAILURE_DISCONNECT_CAUSE = "FailureDisconnect";
    // Seconds
    static constexpr double RECONNECT_DELAY = 0.5;
    static constexpr double RECONNECT_REPEAT_INTERVAL = 2;
    static constexpr double MAX_MASTER_RESPONSE_WAITING = 3;

    static bool IsMasterClient();
    static int GetNextMasterId(); ///< -1 when alone
    /// Whether a lost connection is made anew.
    static bool IsEnabled();
    /// Whether the connection outlasts a pause of the game.
    static bool IsKeptInBackground();
    /// Closes the battle with the server, tells the player by the text of that key and loads the hangar.
    static void ToHangar(const std::string& disconnectCause, const std::string& textKey = "NTPConnectionError");

    // The objects whose components hear the realtime service
    static void AddNetworkMessageTarget(engine::SceneObject& object);
    static void RemoveNetworkMessageTarget(engine::SceneObject& object);
    static void ClearNetworkMessageTargets();

    CatcherState State() const { return state; }
    bool InBattle() const { return state == CatcherState::InBattle; }
    bool Reconnecting() const { return state == CatcherState::Reconnecting || state == CatcherState::ReconnectNeeded; }
    bool IsLeaving() const {
        return state == CatcherState::WaitingMasterResponse || state == CatcherState::ForcedDisconnect;
    }
    /// Tells the master that no place needs to be kept, disconnects and calls back.
    void ForcedDisconnect(engine::Callback<> afterDisconnectCallback = {});
    /// Whose game was closed in mid-battle and started anew meets his former vehicle until the room has missed it.
    static std::optional<int> TeamOfFormerSelf();
    std::string reasonKey = "NetworkDisconnect"; ///< of the text that tells why the battle is lost to him

    // --- What is kept over a reconnect
    bool FirstConnect() const { return firstConnect; }
    const std::string& LastRoomName() const { return lastRoomName; } ///< empty until the own vehicle has appeared
    const glm::vec3& MyLastPosition() const { return myLastPosition; }
    const glm::quat& MyLastRotation() const { return myLastRotation; }
    const std::shared_ptr<TankData>& MyLastTankData() const { return myLastTankData; }
    const std::shared_ptr<PlayerStat>& MyLastPlayerStat() const { return myLastPlayerStat; }
    bool GoesOnWhereHeWas() const; ///< he was alive, and nobody has taken the place
    void StoreValue(const std::string& name, engine::Value value) { storeForReconnect[name] = std::move(value); }
    std::optional<engine::Value> GetStoredValue(const std::string& name) const;

    // --- Places kept for others (BattleConnectManager.ReservedPlaces.cpp)
    static std::vector<PlayerDisconnectInfo> ReservedPlaces();
    static std::optional<PlayerDisconnectInfo> GetDisconnectInfoForPlayer(int profileId);
    int LastMasterId = -1; ///< a master who left in good order

    void OnCreated() override;
    void OnDestroyed() override;
    void OnAppQuit() override { state = CatcherState::ForcedDisconnect; }

    void OnNetworkConnected() override;
    void OnNetworkRoomListUpdated() override;
    void OnNetworkConnectFailed(engine::DisconnectCause cause) override;
    void OnNetworkConnectionBroken(engine::DisconnectCause cause) override;
    void OnNetworkDisconnected() override;
    void OnNetworkCreatedRoom() override;
    void OnNetworkJoinedRoom() override;
    void OnNetworkJoinFailed(engine::RoomError error, const std::string& text) override;
    void OnNetworkLeftRoom() override;
    void OnNetworkPlayerJoined(const engine::NetworkPlayer& player) override;
    void OnNetworkPlayerLeft(const engine::NetworkPlayer& player) override;
    void OnNetworkMasterSwitched(const engine::NetworkPlayer& master) override;

    BOOST_DESCRIBE_CLASS(BattleConnectManager, (engine::Component), (), (), ())

private:
    void Listen(bool isListening);
    void OnMainTankAppeared();
    void KeepMyState(const VehicleController& vehicle);
    bool IsOnFirstWayIn() const { return firstConnect && !InBattle(); }
    void StartReconnecting();
    engine::Routine Reconnect();
    engine::Routine Leave(engine::Callback<> afterDisconnect);
    void OnNormalDisconnectNotice(EventId id, const EventInfo* info);
    void OnMasterDisconnectAnswer();

    void OnNowImMaster();
    void ReservePlace(const TankData& leaver);
    int CountPlacesTaken(const std::vector<PlayerDisconnectInfo>& kept) const;
    void OnTankJoinedBattle(EventId id, const EventInfo* info);
    void TrimReservedPlaces();

    CatcherState state = CatcherState::Sleep;
    int playersCount = 0;           ///< in the room, as last seen
    std::set<int> kicked;           ///< profile ids
    std::set<int> normalDisconnect; ///< ids of players who said that they leave

    bool firstConnect = true;
    bool respawnAfterReconnect = false;
    double reconnectUntil = 0; ///< real time
    std::string lastRoomName;
    glm::vec3 myLastPosition{0};
    glm::quat myLastRotation{1, 0, 0, 0};
    std::shared_ptr<TankData> myLastTankData;
    std::shared_ptr<PlayerStat> myLastPlayerStat;
    std::map<std::string, engine::Value> storeForReconnect;
};

} // namespace game::Disconnect

namespace game {
using Disconnect::BattleConnectManager;
} // namespace game
