// What the local player does in a room.
#include "engine/rooms/Rooms.h"
#include "engine/core/App.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/RemoteCalls.h"
#include "engine/rooms/WireTable.h"
#include "engine/value/Json.h"

namespace engine {

// Gives for example "Room 'duel' open, visible, 1/2 players, properties ..." with the properties
// as JSON.
std::string RoomInfo::ToText() const {
    return fmt::format("Room '{}' {}, {}, {}/{} players, properties {}", name, isOpen ? "open" : "closed",
                       isVisible ? "visible" : "hidden", playerCount, maxPlayers, WriteJson(properties));
}

// Offline the room exists at once. Online this only sends the request, and the state is `Joining`
// until the server answers.
void Rooms::CreateRoom(const RoomOptions& options) {
    Rooms& self = Self();
    if (self.state != RoomState::InLobby) return Log::Warning("A room can only be created from the lobby");
    if (self.isOffline) {
        // Also clears `isRoomOver`; otherwise the next `OnDeliver` would forget the room made
        // here.
        self.ForgetRoom();
        self.state = RoomState::InRoom;
        self.room = {options.name, 1, options.maxPlayers, options.isOpen, options.isVisible, options.properties};
        // Alone in the room, the local player is its master.
        self.local->id = self.masterId = 1;
        self.players = {self.local};
        // The callbacks wait for the next `OnDeliver`, so they don't run inside this call, just as
        // online.
        self.notices.insert(self.notices.end(), {Notice::CreatedRoom, Notice::JoinedRoom});
        return;
    }
    ByteWriter& out = self.Begin(ClientMessage::CreateRoom);
    out.Text(options.name);
    out.Bool(options.isVisible);
    out.Bool(options.isOpen);
    out.Int32(options.maxPlayers);
    out.Int32(options.emptyLifetime);
    const WireTypes& types = WireTypes::Current();
    // The number of keys has to fit into one byte. 300 keys would be written as 44, but then
    // `isWritten` is false and the message is never queued.
    const bool isWritten = WriteTable(out, options.properties, types) && options.lobbyProperties.size() <= UINT8_MAX;
    out.Byte(static_cast<std::uint8_t>(options.lobbyProperties.size()));
    for (const std::string& key : options.lobbyProperties) out.Text(key);
    // The state is still `InLobby`, so another attempt is possible; no callback tells of this
    // failure.
    if (!isWritten) return Log::Error("Room '{}' has properties that can't be sent", options.name);
    self.StartJoining();
}

// Refused offline as well: the only way into an offline room is to create it.
void Rooms::JoinRoom(std::string_view name) {
    Rooms& self = Self();
    if (self.state != RoomState::InLobby || self.isOffline) {
        return Log::Warning("A room can only be joined from the lobby");
    }
    self.Begin(ClientMessage::JoinRoom).Text(name);
    self.StartJoining();
}

/// Both ways into a room end with the own properties.
void Rooms::StartJoining() {
    // Appends to the request that the caller began in `message`, so no other `Begin` may come
    // between.
    if (!WriteTable(message, local->properties.AsTable(), WireTypes::Current())) {
        return Log::Error("The player's properties can't be sent");
    }
    Queue();
    // The request carries all properties set so far, so nothing from before it is awaited any
    // more.
    roomSets.Clear();
    playerSets.Clear();
    state = RoomState::Joining;
}

// Online the room is left when the server confirms it. Until then the state `Leaving` keeps the
// room's messages from being handled.
void Rooms::LeaveRoom() {
    Rooms& self = Self();
    if (self.state != RoomState::InRoom) return;
    if (self.isOffline) {
        self.state = RoomState::InLobby;
        self.notices.push_back(Notice::LeftRoom);
        return;
    }
    self.Begin(ClientMessage::LeaveRoom);
    self.Queue();
    self.state = RoomState::Leaving;
}

// Starting puts the player straight into the lobby, without a connection. It is possible only
// while disconnected.
void Rooms::SetOfflineMode(bool isOffline) {
    Rooms& self = Self();
    if (self.isOffline == isOffline) return;
    if (isOffline && self.state != RoomState::Disconnected) {
        return Log::Error("The offline mode can't start while connected to the realtime service");
    }
    self.isOffline = isOffline;
    self.state = isOffline ? RoomState::InLobby : RoomState::Disconnected;
    if (isOffline) return;
    // Ending the mode drops callbacks that are still waiting and forgets the room at once, so no
    // receiver hears of it.
    self.notices.clear();
    self.ForgetRoom();
}

// Objects that were not made at run time stay, even though the room is over.
void Rooms::EndRoom() {
    DestroyObjects([](int view) { return IsMadeAtRunTime(view); });
}

void Rooms::DestroyObjects(const std::function<bool(int)>& condition) {
    for (const auto& [id, view] : views.All()) {
        if (view && condition(id)) engine::Destroy(view->Object());
    }
}

// Makes everything ready for another room. The local player's object stays and loses only his id;
// cleared complaints can be logged again in the next room.
void Rooms::ForgetRoom() {
    isRoomOver = false;
    room = {};
    players.clear();
    local->id = masterId = 0;
    views.Forget();
    complaints.clear();
}

// Gives null for an id that is not in the room.
std::shared_ptr<NetworkPlayer> Rooms::Find(int id) const {
    const auto found =
        std::find_if(players.begin(), players.end(), [&](const auto& player) { return player->id == id; });
    return found == players.end() ? nullptr : *found;
}

// In an offline room the answer is no without a complaint, because nobody is there to receive
// anything. Callers therefore do their local part before they ask. Online the state must lie
// between `earliest` and `InRoom`.
bool Rooms::CanSend(std::string_view what, RoomState earliest) {
    if (isOffline && state == RoomState::InRoom) return false;
    if (state >= earliest && state <= RoomState::InRoom) return true;
    Complain(fmt::format("Not in a room: {} is not sent", what));
    return false;
}

// Logs a text once, so that something repeated every frame doesn't flood the log. `ForgetRoom`
// starts this anew.
void Rooms::Complain(const std::string& text) {
    if (complaints.insert(text).second) Log::Warning("{}", text);
}

// The changes hold here at once and are announced even if they can't be sent. The server's report
// about them comes later, to `HandleRoomProperties`.
void Rooms::SetRoomProperties(const Value::Table& changes) {
    Rooms& self = Self();
    if (changes.empty()) return;
    Merge(self.room.properties.EditTable(), changes);
    if (self.CanSend("a room property")) {
        if (WriteTable(self.Begin(ClientMessage::SetRoomProperties), changes, WireTypes::Current())) {
            // Noted only when they could be written, since no report will come for changes that
            // were not sent.
            self.roomSets.Add(changes);
            self.Queue();
        } else {
            Log::Error("Room properties with '{}' can't be sent", changes.begin()->first);
        }
    }
    self.receivers.Tell(&RoomCallbacks::OnNetworkCustomRoomPropertiesChanged, changes);
}

void Rooms::SetPlayerProperties(const Value::Table& changes) {
    Rooms& self = Self();
    if (changes.empty()) return;
    // Changes made before joining are not lost: `StartJoining` sends the whole table with the
    // request.
    Merge(self.local->properties.EditTable(), changes);
    // Those set while joining reach the server after the request to join.
    if (self.CanSend("a player property", RoomState::Joining)) {
        if (WriteTable(self.Begin(ClientMessage::SetPlayerProperties), changes, WireTypes::Current())) {
            self.playerSets.Add(changes);
            self.Queue();
        } else {
            Log::Error("Player properties with '{}' can't be sent", changes.begin()->first);
        }
    }
    self.receivers.Tell(&RoomCallbacks::OnNetworkPlayerPropertiesChanged, *self.local, changes);
}

void Rooms::SetOpen(bool isOpen) {
    Rooms& self = Self();
    if (!IsMaster()) return Log::Warning("Only the master opens and closes the room");
    // Set before `CanSend`, so that it works offline too.
    self.room.isOpen = isOpen;
    if (!self.CanSend("the room's state")) return;
    self.Begin(ClientMessage::SetOpen).Bool(isOpen);
    self.Queue();
}

void Rooms::SetVisible(bool isVisible) {
    Rooms& self = Self();
    if (!IsMaster()) return Log::Warning("Only the master shows and hides the room");
    self.room.isVisible = isVisible;
    if (!self.CanSend("the room's state")) return;
    self.Begin(ClientMessage::SetVisible).Bool(isVisible);
    self.Queue();
}

// Only asks the server. The player stays in the list until `HandlePlayerLeft` takes him out.
void Rooms::ClosePlayerConnection(int player) {
    Rooms& self = Self();
    if (!IsMaster()) return Log::Warning("Only the master sends players away");
    if (!self.CanSend("the end of a player's connection")) return;
    self.Begin(ClientMessage::ClosePlayer).Int32(player);
    self.Queue();
}

namespace {
// The head shared by events and calls. The list of players is there only for `Receivers::Players`;
// its count is one byte, so of 300 players the first 255 are written.
void WriteRoute(ByteWriter& out, double time, const RaiseOptions& options) {
    out.Double(time);
    out.Byte(static_cast<std::uint8_t>(options.receivers));
    if (options.receivers == Receivers::Players) {
        const std::size_t count = std::min<std::size_t>(options.players.size(), UINT8_MAX);
        out.Byte(static_cast<std::uint8_t>(count));
        for (std::size_t i = 0; i < count; ++i) out.Int32(options.players[i]);
    }
    out.Byte(static_cast<std::uint8_t>(options.caching));
}
} // namespace

// Nothing is raised here directly; receivers get an event when it comes in through `HandleEvent`.
void Rooms::Raise(std::uint8_t code, const Value& content, const RaiseOptions& options) {
    Rooms& self = Self();
    if (!self.CanSend(fmt::format("event {}", code))) return;
    ByteWriter& out = self.Begin(ClientMessage::Event);
    WriteRoute(out, NetworkTime(), options);
    out.Byte(code);
    // A table lies open, so that the server can find the kept event that a removal means.
    out.Bool(content.IsTable());
    const WireTypes& types = WireTypes::Current();
    const bool isWritten =
        content.IsTable() ? WriteTable(out, content.AsTable(), types) : WriteValue(out, content, types);
    // The half-written message needs no clearing, since the next `Begin` empties the buffer.
    if (!isWritten) return Log::Error("The content of event {} can't be sent", code);
    self.Queue();
}

// A call to oneself never touches the network, so it also works offline. One to all runs here at
// once and is then sent.
void Rooms::Call(NetworkView& view, const std::string& name, const CallTarget& target, Value::List arguments) {
    const bool isToMe = (target.kind == CallTarget::Master && IsMaster()) ||
                        (target.kind == CallTarget::Player && target.player == local->id);
    // Holds `arguments` by reference, so it has to run before they are moved into the message
    // below.
    const auto runHere = [&] { RunCall(view, name, arguments, {local->id, IsMaster(), NetworkTime(), false, &view}); };
    if (isToMe) return runHere();
    const bool isToAll = target.kind == CallTarget::All || target.kind == CallTarget::AllBuffered;
    if (isToAll) runHere();

    if (!CanSend(fmt::format("call '{}'", name))) return;
    RaiseOptions options;
    if (target.kind == CallTarget::Master) options.receivers = Receivers::Master;
    if (target.kind == CallTarget::Player) options = {Receivers::Players, {target.player}, Caching::None};
    if (target.kind == CallTarget::AllBuffered) options.caching = Caching::ForSender;
    ByteWriter& out = Begin(ClientMessage::Call);
    WriteRoute(out, NetworkTime(), options);
    out.Int32(view.Id());
    out.Text(name);
    if (!WriteValue(out, std::move(arguments), WireTypes::Current())) {
        return Log::Error("The arguments of call '{}' can't be sent", name);
    }
    Queue();
}

// Sets `current` for the duration of the call and puts the former one back, because a called
// method may itself make a call that runs here.
void Rooms::RunCall(NetworkView& view, const std::string& name, const Value::List& arguments, const MessageInfo& info) {
    const MessageInfo previous = std::exchange(current, info);
    const RemoteCalls::Result result = RemoteCalls::Current().Run(view.Object(), name, arguments);
    current = previous;
    if (result == RemoteCalls::Result::Done) return;
    Complain(fmt::format("Call '{}' of player {} on '{}' dropped: {}", name, info.sender, view.Object().name,
                         result == RemoteCalls::Result::Unknown ? "nobody takes it" : "wrong arguments"));
}

// 0 means that no id was given.
int Rooms::AllocateViewId() {
    Rooms& self = Self();
    if (InRoom()) return self.views.Allocate(self.local->id);
    Log::Warning("Objects get their ids in a room only");
    return 0;
}

int Rooms::AllocateRoomViewId() {
    // Owner 0 stands for the room, so these objects don't go when a player leaves.
    if (IsMaster()) return Self().views.Allocate(0);
    Log::Warning("Only the master gives ids to the room's objects");
    return 0;
}

// Destroys the object here at once and for the others by message. It must belong to this client.
void Rooms::Destroy(SceneObject& object) {
    Rooms& self = Self();
    const NetworkView* view = object.Get<NetworkView>();
    if (!view || !view->IsMine()) return Log::Warning("'{}' is not ours to destroy for all", object.name);
    // A second call in the meantime would send the message again.
    if (object.IsMarked()) return;
    engine::Destroy(object);
    // The view is still read after `engine::Destroy`, which therefore must not free it before this
    // method ends.
    self.views.RememberDestroyed(view->Id());
    if (!self.CanSend("the end of an object")) return;
    ByteWriter& out = self.Begin(ClientMessage::Destroy);
    out.Double(NetworkTime());
    out.Int32(view->Id());
    self.Queue();
}

// An object also counts as destroyed when its owner is not in the room any more. The room's
// objects have owner 0, who is no player and isn't looked up.
bool Rooms::WasDestroyed(int view) {
    const Rooms& self = Self();
    const int owner = OwnerOfView(view);
    return self.views.WasDestroyed(view) || (owner != 0 && !self.Find(owner));
}

} // namespace engine
