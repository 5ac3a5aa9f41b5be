#pragma once
#include <set>

#include "engine/core/Event.h"
#include "engine/core/Service.h"
#include "engine/rooms/CallbackReceivers.h"
#include "engine/rooms/MessageInfo.h"
#include "engine/rooms/NetworkClock.h"
#include "engine/rooms/NetworkViews.h"
#include "engine/rooms/PendingSets.h"
#include "engine/rooms/RegionPing.h"
#include "engine/rooms/RoomTransport.h"
#include "engine/value/Wire.h"

namespace engine {

ENUM(RoomState, std::uint8_t, Disconnected, Connecting, InLobby, Joining, InRoom, Leaving)

struct RoomSettings {
    std::string address = "127.0.0.1:17900"; ///< asked first, and the only one until regions are known
    std::string preferredRegion;
    std::string applicationId;
    std::string playerName;
    double backgroundTimeout = 0; ///< seconds the server waits for a paused client; 0: dropped as usual
};

/// Who gets a raised event, and whether later players do.
struct RaiseOptions {
    Receivers receivers = Receivers::Others;
    std::vector<int> players{}; ///< with Receivers::Players
    Caching caching = Caching::None;
};

/// The realtime service: rooms of players with shared properties, events, remote calls and state streams. Everything
/// acts on the current App. What comes from others is handled at the start of a frame.
class Rooms : public Service {
public:
    // Connection and lobby
    static RoomSettings& Settings();
    static void SetTransport(std::shared_ptr<RoomTransport> transport); ///< none: no server can be reached
    /// Only rooms of the same version and application id can be seen.
    static void Connect(std::string_view version, std::string_view applicationId, std::string_view playerName);
    /// To the region with the lowest ping, as the player and application of the settings.
    static void ConnectBest(std::string_view version);
    static void Disconnect();
    static RoomState State() { return Self().state; }
    static bool IsConnected() { return State() >= RoomState::InLobby; }
    static bool InRoom() { return State() == RoomState::InRoom; }
    static const std::vector<RoomRegion>& Regions() { return Self().regions; } ///< empty until a server was reached
    static const std::string& Region() { return Self().region; }
    static RegionPing PingRegion(std::string_view code);
    static const std::vector<RoomInfo>& RoomList() { return Self().roomList; } ///< in the order of their creation

    // Who hears of it
    static void AddReceiver(SceneObject& object) { Self().receivers.Add(object); }
    static void RemoveReceiver(SceneObject& object) { Self().receivers.Remove(object); }
    static void ReplaceReceivers(const std::vector<SceneObject*>& objects) { Self().receivers.Replace(objects); }

    // The room and its players
    static void CreateRoom(const RoomOptions& options);
    static void JoinRoom(std::string_view name);
    static void LeaveRoom();
    static const RoomInfo& Room() { return Self().room; }
    using Player = std::shared_ptr<const NetworkPlayer>;
    static const std::vector<std::shared_ptr<NetworkPlayer>>& Players() { return Self().players; } ///< by id
    static Player FindPlayer(int id) { return Self().Find(id); }
    static Player LocalPlayer() { return Self().local; }
    static int MasterId() { return Self().masterId; }
    static bool IsMaster() { return InRoom() && MasterId() == LocalPlayer()->id; }

    /// Applied and announced here before the call returns. Give only the keys that change: others may be setting the
    /// rest at this moment. The value none takes a key out.
    static void SetRoomProperties(const Value::Table& changes);
    /// The server has all that was set here; what it had not when the line broke, it never gets.
    static bool AreRoomPropertiesConfirmed() { return IsOffline() || Self().roomSets.IsEmpty(); }
    static void SetPlayerProperties(const Value::Table& changes); ///< the local player's
    // Master only
    static void SetOpen(bool isOpen);
    static void SetVisible(bool isVisible);
    static void ClosePlayerConnection(int player);

    // Events and calls
    static void Raise(std::uint8_t code, const Value& content, const RaiseOptions& options = {});
    using RaisedEvent = Event<std::uint8_t /*code*/, const Value& /*content*/, const MessageInfo&>;
    static RaisedEvent& Raised() { return Self().raised; }
    /// Of the event, call or state that is being handled.
    static const MessageInfo& Current() { return Self().current; }

    // Networked objects
    static int AllocateViewId();     ///< for an object of the local player; 0 outside a room
    static int AllocateRoomViewId(); ///< for one of the room, on the master only; else 0
    /// On all clients, for those who own it.
    static void Destroy(SceneObject& object);
    /// It was destroyed, or its owner has left, maybe before it had been made here: then drop it.
    static bool WasDestroyed(int view);

    // Time and rates
    static double NetworkTime();           ///< seconds, equal for all in a room; goes on after a disconnect
    static std::int32_t ServerTimestamp(); ///< the same in ms; starts over at its end
    static void RefreshClock() { Self().clock.Restart(); }
    static int Ping() { return Self().clock.Ping(); } ///< ms
    static double SendRate() { return Self().sendRate; }
    static void SetSendRate(double perSecond); ///< how often queued messages leave

    /// Rooms without a server, with the local player alone as master. Switching it off ends the room quietly.
    static void SetOfflineMode(bool isOffline);
    static bool IsOffline() { return Self().isOffline; }

    Rooms();
    void OnDeliver() override;
    void OnFrameEnd() override;
    void OnAppPaused(bool paused) override;
    void OnAppQuit() override;

private:
    friend class NetworkView;
    enum class Notice { CreatedRoom, JoinedRoom, LeftRoom, Disconnected };

    static Rooms& Self();
    double Now() const; ///< seconds on the clock that runs on while the app is paused

    void Open(const std::string& address);
    void StepConnecting();
    void ChooseRegion();
    void CloseConnection();
    void Receive();
    void Lose(DisconnectCause cause);
    void RaiseNotices();
    void EndRoom();
    void ForgetRoom();

    std::shared_ptr<NetworkPlayer> Find(int id) const;
    void StartJoining();

    void Handle(ServerMessage kind, ByteReader in);
    void HandleWelcome(ByteReader& in);
    void HandleRoomList(ByteReader& in);
    void HandleNotJoined(ByteReader& in);
    void HandleJoining(ByteReader& in);
    void HandlePlayer(ByteReader& in);
    void HandleJoined();
    void HandlePlayerLeft(ByteReader& in);
    void HandleRoomProperties(ByteReader& in);
    void HandlePlayerProperties(ByteReader& in);
    void HandleRelayed(ServerMessage kind, ByteReader& in);
    bool HandleEvent(ByteReader& in);
    bool HandleCall(ByteReader& in);
    void HandleState(ByteReader& in);
    void HandleDestroy(ByteReader& in);
    void DestroyObjects(const std::function<bool(int view)>& condition);

    void Call(NetworkView& view, const std::string& name, const struct CallTarget& target, Value::List arguments);
    void RunCall(NetworkView& view, const std::string& name, const Value::List& arguments, const MessageInfo& info);

    ByteWriter& Begin(ClientMessage kind);
    void Queue(); ///< what was begun leaves at the next sending
    void SendQueued();
    void SendStates();
    void AskTime();
    /// Whether there are others to hear it; says so once when there is no room.
    bool CanSend(std::string_view what, RoomState earliest = RoomState::InRoom);
    void Complain(const std::string& text); ///< once for each room
    void ComplainUnreadable(int sender, std::string_view what);

    RoomSettings settings;
    std::shared_ptr<RoomTransport> transport;
    std::unique_ptr<RoomConnection> connection;
    std::vector<std::unique_ptr<RoomConnection>> closing; ///< still sending their last messages
    RoomState state = RoomState::Disconnected;
    std::string version;
    std::string address;
    bool hasGreeted = false;
    bool isChoosing = false; ///< a region, by their pings
    std::vector<RegionPing> regionPings;
    std::vector<std::shared_ptr<RegionPing::Measuring>> measurings;
    double openedAt = 0;
    double lastHeard = 0;
    std::vector<RoomRegion> regions;
    std::string region;
    std::vector<Notice> notices;

    std::map<int, RoomInfo> listed; ///< by number of creation
    std::vector<RoomInfo> roomList;

    CallbackReceivers receivers;
    RoomInfo room;
    bool isCreator = false;
    bool isRoomOver = false; ///< its objects end with this frame, the rest is forgotten in the next
    std::vector<std::shared_ptr<NetworkPlayer>> players;
    std::shared_ptr<NetworkPlayer> local = std::make_shared<NetworkPlayer>();
    int masterId = 0;
    PendingSets roomSets;
    PendingSets playerSets;

    RaisedEvent raised;
    MessageInfo current;
    NetworkViews views;

    NetworkClock clock;
    double nextQuestion = 0;
    double sendRate = 20;
    double nextSending = 0;
    double nextStates = 0;
    std::vector<int> streaming; ///< ids of the views whose states are being written
    bool isOffline = false;

    ByteWriter message; ///< the one being written; kept for its memory
    std::vector<std::uint8_t> queue;
    std::vector<std::size_t> queueEnds;
    std::set<std::string> complaints;
};

} // namespace engine
