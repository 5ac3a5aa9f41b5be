// What arrives from the server and from other players.
#include "engine/rooms/Rooms.h"
#include "engine/core/App.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/RemoteCalls.h"
#include "engine/rooms/WireTable.h"

namespace engine {

namespace {
// The text goes to the failure callbacks beside the error itself. The error is cast from a raw
// byte, so a number outside the enum can come in; it falls through the switch like `None` and
// gives "Unknown reason".
std::string TextOf(RoomError error) {
    switch (error) {
        case RoomError::None: break;
        case RoomError::NotFound: return "There is no room of this name";
        case RoomError::Closed: return "The room is closed";
        case RoomError::Full: return "The room is full";
        case RoomError::NameTaken: return "A room of this name exists";
        case RoomError::Refused: return "The server refuses";
    }
    return "Unknown reason";
}
} // namespace

// Messages of the first switch are looked at in every state, and most of their handlers check the
// state themselves. The rest count only in a room and are dropped without a word elsewhere. In a
// room an unknown kind ends in `HandleRelayed`, which complains about it.
void Rooms::Handle(ServerMessage kind, ByteReader in) {
    switch (kind) {
        case ServerMessage::Welcome: return HandleWelcome(in);
        case ServerMessage::Refused:
        case ServerMessage::Closed: return Lose(static_cast<DisconnectCause>(in.Byte()));
        case ServerMessage::Time: {
            const double asked = in.Double();
            const double serverTime = in.Double();
            // `AskTime` sent the client's own time, which comes back as `asked`. With `asked` 10.0
            // and `Now()` 10.2 the question and its answer took 0.2 seconds together.
            if (in.Ok()) clock.Add(asked, serverTime, Now());
            return;
        }
        case ServerMessage::RoomList: return HandleRoomList(in);
        case ServerMessage::NotJoined: return HandleNotJoined(in);
        case ServerMessage::Joining: return HandleJoining(in);
        case ServerMessage::Player: return HandlePlayer(in);
        case ServerMessage::Joined: return HandleJoined();
        case ServerMessage::Left:
            // This is the answer to `LeaveRoom`. The room's data outlive the callbacks:
            // `isRoomOver` stops `Receive` after this message, and the next `OnDeliver` forgets
            // the room.
            if (state != RoomState::Leaving) return;
            state = RoomState::InLobby;
            isRoomOver = true;
            receivers.Tell(&RoomCallbacks::OnNetworkLeftRoom);
            return EndRoom();
        default: break;
    }
    if (state != RoomState::InRoom) return;
    switch (kind) {
        case ServerMessage::PlayerLeft: return HandlePlayerLeft(in);
        case ServerMessage::RoomProperties: return HandleRoomProperties(in);
        case ServerMessage::PlayerProperties: return HandlePlayerProperties(in);
        case ServerMessage::Flags:
            room.isOpen = in.Bool();
            room.isVisible = in.Bool();
            return;
        default: return HandleRelayed(kind, in);
    }
}

// Ends the connecting, or just brings the list of regions when `ConnectBest` is still choosing. In
// any other state the message is ignored.
void Rooms::HandleWelcome(ByteReader& in) {
    if (state != RoomState::Connecting) return;
    const double asked = in.Double();
    const double serverTime = in.Double();
    std::vector<RoomRegion> told;
    for (int left = in.Byte(); left > 0 && in.Ok(); --left) {
        std::string code = in.Text();
        std::string place = in.Text();
        // An empty place means the server that sent the list, so the region gets the address this
        // client is connected to.
        told.push_back({std::move(code), place.empty() ? address : std::move(place)});
    }
    // A list that was cut short changes nothing. The state stays `Connecting` until the time limit
    // ends it.
    if (!in.Ok()) return;
    regions = std::move(told);
    // The state stays `Connecting` without a connection, which is what makes `StepConnecting` go
    // on with `ChooseRegion`. With a single region there is nothing to compare, so this connection
    // is kept.
    if (isChoosing && regions.size() > 1) {
        connection->Close();
        closing.push_back(std::move(connection));
        return;
    }
    isChoosing = false;
    clock.Restart();
    clock.Add(asked, serverTime, Now());
    // The region stays empty when the server's list doesn't contain the address that was reached.
    const auto reached =
        std::find_if(regions.begin(), regions.end(), [&](const RoomRegion& one) { return one.address == address; });
    region = reached == regions.end() ? "" : reached->code;
    // The state changes before the callback, so that a receiver can create or join a room at once;
    // both demand the lobby.
    state = RoomState::InLobby;
    receivers.Tell(&RoomCallbacks::OnNetworkConnected);
}

// The list arrives in pieces, each with changes to `listed`. `roomList` is rebuilt with the last
// piece, so nobody sees an update that is half done.
void Rooms::HandleRoomList(ByteReader& in) {
    const bool isLast = in.Bool();
    int unreadable = 0;
    while (in.Left() > 0) {
        RoomInfo info;
        info.name = in.Text();
        const bool isListed = in.Bool();
        // An entry replaces what was known under its name, even if the room now has another
        // number. For a room that is gone only the name and the flag follow each other, so reading
        // goes on with the next entry.
        std::erase_if(listed, [&](const auto& entry) { return entry.second.name == info.name; });
        if (!isListed) continue;
        const int number = in.Int32();
        info.playerCount = in.Int32();
        info.maxPlayers = in.Int32();
        info.isOpen = in.Bool();
        info.isVisible = true;
        info.properties = ReadTable(in, WireTypes::Current(), unreadable);
        // An entry that ended too early is not listed.
        if (in.Ok()) listed.insert_or_assign(number, std::move(info));
    }
    if (unreadable > 0) ComplainUnreadable(0, "room properties in the lobby");
    if (!isLast) return;
    roomList.clear();
    for (const auto& [number, info] : listed) roomList.push_back(info);
    // The list is kept current in other states too, but it is announced in the lobby only.
    if (state == RoomState::InLobby) receivers.Tell(&RoomCallbacks::OnNetworkRoomListUpdated);
}

// An answer that comes when nobody waits for it any more is ignored. The lobby is restored before
// the callback, so that the receiver can try another room right away.
void Rooms::HandleNotJoined(ByteReader& in) {
    const auto error = static_cast<RoomError>(in.Byte());
    const bool wasCreation = in.Bool();
    if (state != RoomState::Joining) return;
    state = RoomState::InLobby;
    receivers.Tell(wasCreation ? &RoomCallbacks::OnNetworkCreateFailed : &RoomCallbacks::OnNetworkJoinFailed, error,
                   TextOf(error));
}

// Begins the entry into a room: this message brings the room, then `HandlePlayer` takes the
// players one by one, and `HandleJoined` finishes.
void Rooms::HandleJoining(ByteReader& in) {
    if (state != RoomState::Joining) return;
    // Must come first, because it also resets the local id, the master and the room that are
    // filled from here on.
    ForgetRoom();
    isCreator = in.Bool();
    // `HandlePlayer` recognizes the local player by this id.
    local->id = in.Int32();
    room.name = in.Text();
    room.isOpen = in.Bool();
    room.isVisible = in.Bool();
    room.maxPlayers = in.Int32();
    int unreadable = 0;
    room.properties = ReadTable(in, WireTypes::Current(), unreadable);
    if (unreadable > 0) ComplainUnreadable(0, "room properties");
}

// Serves both the players who are there on arrival and those who come later; only the latter are
// announced.
void Rooms::HandlePlayer(ByteReader& in) {
    if (state != RoomState::Joining && state != RoomState::InRoom) return;
    const int id = in.Int32();
    const int master = in.Int32();
    // The local player keeps his object, and with it the name and properties set on this client.
    // What the server says of them is read but not taken over.
    auto player = id == local->id ? local : std::make_shared<NetworkPlayer>();
    std::string name = in.Text();
    int unreadable = 0;
    Value::Table properties = ReadTable(in, WireTypes::Current(), unreadable);
    // A player already in the list or a message cut short is dropped before anything has changed,
    // so no id stands in `players` twice.
    if (!in.Ok() || Find(id)) return;
    masterId = master;
    if (player != local) *player = {id, std::move(name), std::move(properties)};
    if (unreadable > 0) ComplainUnreadable(id, "player properties");
    players.push_back(player);
    room.playerCount = static_cast<int>(players.size());
    if (state == RoomState::InRoom) receivers.Tell(&RoomCallbacks::OnNetworkPlayerJoined, *player);
}

void Rooms::HandleJoined() {
    // The local player has to be in the list before anyone is told that the room is joined.
    if (state != RoomState::Joining || !Find(local->id)) return;
    state = RoomState::InRoom;
    // The creator hears of the creation first and of the joining second, in the same order as
    // offline.
    if (isCreator) receivers.Tell(&RoomCallbacks::OnNetworkCreatedRoom);
    receivers.Tell(&RoomCallbacks::OnNetworkJoinedRoom);
}

// Takes another player out of the room, passes the master's role on and removes his objects. The
// local player is never taken out here.
void Rooms::HandlePlayerLeft(ByteReader& in) {
    const int id = in.Int32();
    const int master = in.Int32();
    // This share keeps the player alive for the callbacks after he is erased from the list.
    const std::shared_ptr<NetworkPlayer> player = Find(id);
    if (!in.Ok() || !player || player == local) return;
    std::erase(players, player);
    room.playerCount = static_cast<int>(players.size());
    const int before = std::exchange(masterId, master);
    // If player 1 was master and leaves, and the message names 2, then `before` is 1 and `master`
    // 2: client 2 starts its views as master, and all who know player 2 announce the switch. If
    // the master stays the same, neither happens.
    if (master != before && master == local->id) views.StartAsMaster();
    receivers.Tell(&RoomCallbacks::OnNetworkPlayerLeft, *player);
    if (const auto next = Find(master); next && master != before) {
        receivers.Tell(&RoomCallbacks::OnNetworkMasterSwitched, *next);
    }
    // Comes after the callbacks, so that receivers still find the objects of the player who left.
    DestroyObjects([&](int view) { return OwnerOfView(view) == id; });
}

// The server also reports the sets of this client, recognized by the setter. `SetRoomProperties`
// has already applied and announced those, so `roomSets` settles what is still a change; if
// nothing is, no callback follows.
void Rooms::HandleRoomProperties(ByteReader& in) {
    const int setter = in.Int32();
    int unreadable = 0;
    const Value::Table said = ReadTable(in, WireTypes::Current(), unreadable);
    // The complaint doesn't end the handling: the entries that could be read are still applied.
    if (unreadable > 0 || !in.Ok()) ComplainUnreadable(setter, "room properties");
    const Value::Table changed = roomSets.Accept(room.properties.EditTable(), said, setter == local->id);
    if (!changed.empty()) receivers.Tell(&RoomCallbacks::OnNetworkCustomRoomPropertiesChanged, changed);
}

void Rooms::HandlePlayerProperties(ByteReader& in) {
    const int id = in.Int32();
    int unreadable = 0;
    const Value::Table said = ReadTable(in, WireTypes::Current(), unreadable);
    if (unreadable > 0 || !in.Ok()) ComplainUnreadable(id, "player properties");
    const std::shared_ptr<NetworkPlayer> player = Find(id);
    if (!player) return;
    Value::Table changed = said;
    // The local player's values may have been set again while the message was on its way, so they
    // pass through `playerSets`. Those of others are simply merged.
    if (player == local) {
        changed = playerSets.Accept(player->properties.EditTable(), said, true);
    } else {
        Merge(player->properties.EditTable(), said);
    }
    if (!changed.empty()) receivers.Tell(&RoomCallbacks::OnNetworkPlayerPropertiesChanged, *player, changed);
}

// Reads what all relayed messages begin with: sender, flags and time. The handlers find it in
// `current` while they run.
void Rooms::HandleRelayed(ServerMessage kind, ByteReader& in) {
    MessageInfo info;
    info.sender = in.Int32();
    const std::uint8_t flags = in.Byte();
    info.wasMaster = (flags & static_cast<std::uint8_t>(RelayFlags::WasMaster)) != 0;
    info.isReplay = (flags & static_cast<std::uint8_t>(RelayFlags::IsReplay)) != 0;
    info.time = in.Double();
    // The former value is put back at the end, so `current` describes a message only during its
    // handling. It also drops the view that `HandleState` enters.
    const MessageInfo previous = std::exchange(current, info);
    switch (kind) {
        case ServerMessage::Event:
            if (!HandleEvent(in)) ComplainUnreadable(info.sender, "event");
            break;
        case ServerMessage::Call:
            if (!HandleCall(in)) ComplainUnreadable(info.sender, "call");
            break;
        case ServerMessage::State: HandleState(in); break;
        case ServerMessage::Destroy: HandleDestroy(in); break;
        default: Complain(fmt::format("Unknown message {} from the server", static_cast<int>(kind)));
    }
    current = previous;
}

// Returns false if the content can't be read whole or bytes are left over; then nothing is raised
// and the caller complains.
bool Rooms::HandleEvent(ByteReader& in) {
    const std::uint8_t code = in.Byte();
    const WireTypes& types = WireTypes::Current();
    int unreadable = 0;
    // The flag is the one `Raise` writes: a table lies open in the message, anything else is
    // written as one value.
    const Value content = in.Bool() ? Value(ReadTable(in, types, unreadable)) : ReadValue(in, types);
    if (!in.Ok() || in.Left() > 0 || unreadable > 0) return false;
    raised.Raise(code, content, current);
    return true;
}

// False means unreadable. A call dropped for another reason has its own complaint here, so it
// returns true and isn't reported twice.
bool Rooms::HandleCall(ByteReader& in) {
    const int id = in.Int32();
    const std::string name = in.Text();
    const Value arguments = ReadValue(in, WireTypes::Current());
    if (!in.Ok() || in.Left() > 0 || !arguments.IsList()) return false;
    MessageInfo info = current;
    NetworkView* view = views.Find(id);
    if (!view) {
        Complain(fmt::format("Call '{}' of player {} dropped: no object {}", name, info.sender, id));
    } else if (RemoteCalls::Current().IsOwnersCall(name) &&
               !(view->IsRoomOwned() ? info.wasMaster : view->OwnerId() == info.sender)) {
        Complain(fmt::format("Call '{}' of player {} dropped: object {} is not his", name, info.sender, id));
    } else {
        info.view = view;
        RunCall(*view, name, arguments.AsList(), info);
    }
    return true;
}

// Takes the state of an object that somebody else writes. Own objects are skipped, since
// `SendStates` is their source.
void Rooms::HandleState(ByteReader& in) {
    NetworkView* view = views.Find(in.Int32());
    // States that are late or doubled are of no use any more.
    if (!view || !view->WasCreated() || view->IsMine() || current.time <= view->lastState) return;
    // After a state of time 12.4, one of 12.3 that arrives later is dropped, and so is a second
    // one of 12.4.
    view->lastState = current.time;
    current.view = view;
    StateStream stream(in.Raw(in.Left()));
    if (view->Stream(stream, current) && !stream.Ok()) ComplainUnreadable(current.sender, "state");
}

void Rooms::HandleDestroy(ByteReader& in) {
    const int id = in.Int32();
    // Remembered even if there is no such object here yet, so that `WasDestroyed` knows the id
    // when its creation comes afterwards.
    views.RememberDestroyed(id);
    if (NetworkView* view = views.Find(id)) engine::Destroy(view->Object());
}

// The text holds just the kind and the sender, so `Complain` logs it once per pair until the room
// is forgotten.
void Rooms::ComplainUnreadable(int sender, std::string_view what) {
    Complain(fmt::format("Unreadable {} of player {} dropped", what, sender));
}

} // namespace engine
