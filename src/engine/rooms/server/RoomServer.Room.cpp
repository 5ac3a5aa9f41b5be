// What happens inside a room.
#include "engine/rooms/server/RoomServer.h"
#include "engine/rooms/ViewIds.h"

namespace engine {

namespace {
// Enter sends a whole table in one message, so half of the size is left for the name and flags
// beside it.
constexpr std::size_t MAX_TABLE_BYTES = MAX_MESSAGE_BYTES / 2; ///< all properties of one room or player
// The kind takes one byte and the sender's id four, so the flags are the byte at index 5.
// StartRelay writes in this order and Keep changes that byte; they must agree.
constexpr std::size_t FLAGS = 1 + sizeof(std::int32_t);        ///< where a relayed message has its RelayFlags
constexpr double OLDEST_SENDING = 10;                          ///< seconds

constexpr std::uint8_t Bits(RelayFlags flags) { return static_cast<std::uint8_t>(flags); }
} // namespace

// Puts the client into the room and tells both sides. The caller has made sure that he is in no
// room and that this one takes him. The others hear of him first. He then gets Joining, a Player
// for each one there, himself included, then Joined, and last the kept messages, so that he knows
// who is present before anything is replayed.
void RoomServer::Enter(Client& client, ServerRoom& room, WireTable properties, bool isCreator) {
    // Properties that are too large don't keep him out: he enters with none.
    if (SizeOf(properties) > MAX_TABLE_BYTES) properties.clear();
    // Ids only count up within a room, so a newcomer isn't taken for one who has left, whose
    // messages may still be kept for the room.
    const int id = ++room.lastPlayerId;
    room.players.push_back({client.number, id, client.name, std::move(properties)});
    ++room.joins[client.address];
    // Who joins by name while he waits for a new room gives up the wait; else LookAtClients would
    // grant him a second one.
    client.wish.reset();
    client.room = &room;
    client.player = id;
    client.lobby->changed.insert(room.name);
    Note(client.address, "'{}' joins room '{}' as player {}", client.name, room.name, id);

    const auto writePlayer = [&](const ServerRoom::Player& player) {
        ByteWriter& out = Begin(ServerMessage::Player);
        out.Int32(player.id);
        out.Int32(room.MasterId());
        out.Text(player.name);
        WriteWireTable(out, player.properties);
    };
    writePlayer(room.players.back());
    Send(Others(room, client.number));

    ByteWriter& out = Begin(ServerMessage::Joining);
    out.Bool(isCreator);
    out.Int32(id);
    out.Text(room.name);
    out.Bool(room.isOpen);
    out.Bool(room.isVisible);
    out.Int32(room.maxPlayers);
    WriteWireTable(out, room.properties);
    Send(client.number);
    for (const ServerRoom::Player& player : room.players) {
        writePlayer(player);
        Send(client.number);
    }
    Begin(ServerMessage::Joined);
    Send(client.number);
    for (const ServerRoom::Kept& kept : room.kept) {
        // These bytes are ready and go past the shared message and Send, so the same cost is added
        // by hand: 256 + 100 for a kept message of 100 bytes.
        cost += room_limits::COST_OF_RECEIVER + static_cast<double>(kept.message.size());
        link.Send(std::span(&client.number, 1), kept.message, RoomChannel::Reliable);
    }
}

// Does nothing for a client without a room, so OnDisconnected can call it for anybody.
void RoomServer::Leave(Client& client) {
    if (!client.room) return;
    ServerRoom& room = *client.room;
    const int id = client.player;
    client.room = nullptr;
    client.player = 0;
    // Must come before MasterId and Others are asked, so that PlayerLeft names the master of those
    // who remain, and goes to them alone.
    std::erase_if(room.players, [&](const auto& player) { return player.id == id; });
    // What he had kept in his own name goes with him; what was kept for the room stays for later
    // joiners.
    room.Drop([&](const ServerRoom::Kept& kept) { return kept.sender == id && !kept.isForRoom; });
    if (room.players.empty()) {
        room.emptySince = now;
        // Makes the next Step decide in EndEmptyRooms whether the room may stay for a while.
        mustEndRooms = true;
        if (!room.isOpen && room.isAwaited) Distrust(room);
    }
    client.lobby->changed.insert(room.name);
    Note(client.address, "Player {} '{}' leaves room '{}'", id, client.name, room.name);
    ByteWriter& out = Begin(ServerMessage::PlayerLeft);
    out.Int32(id);
    out.Int32(room.MasterId());
    Send(Others(room));
}

// Any player may set what the lobby doesn't see, and only the master what it does; one listed key
// among a guest's changes refuses them all. The setter is answered either way: with the new
// values, like everybody, or alone with those that still hold.
void RoomServer::SetRoomProperties(Client& client, ByteReader& in) {
    WireTable changes = ReadTable(in);
    if (!in.Ok()) return Complain(client, ClientMessage::SetRoomProperties, "unreadable");
    ServerRoom& room = *client.room;
    // Else any player could make the room look full to the lobby, or odd to its master.
    const bool isListed =
        std::ranges::any_of(room.lobbyProperties, [&](const auto& key) { return changes.contains(key); });
    const bool isMaster = client.player == room.MasterId();
    const bool isHis = !isListed || isMaster;
    if (!isHis) {
        Complain(client, ClientMessage::SetRoomProperties, "only the master sets what the lobby sees");
        TakeBack(room.properties, changes);
    }
    // Change is skipped when the changes have been taken back already. With a share of 2, a guest
    // can fill the table only up to half of MAX_TABLE_BYTES.
    const bool isAccepted =
        isHis && Change(client, room.properties, changes, isMaster ? 1 : room_limits::SHARE_OF_GUESTS);
    ByteWriter& out = Begin(ServerMessage::RoomProperties);
    out.Int32(client.player);
    WriteWireTable(out, changes);
    // The setter too: this is how it learns that the value stands.
    if (!isAccepted) return Send(client.number);
    Send(Others(room));
    // The lobby needs news of the room only if a key that it shows has changed.
    for (const std::string& key : room.lobbyProperties) {
        if (changes.contains(key)) client.lobby->changed.insert(room.name);
    }
}

void RoomServer::SetPlayerProperties(Client& client, ByteReader& in) {
    WireTable changes = ReadTable(in);
    if (!in.Ok()) return Complain(client, ClientMessage::SetPlayerProperties, "unreadable");
    // Find has him: Enter and Leave change client.player and the room's list of players together.
    const bool isAccepted = Change(client, client.room->Find(client.player)->properties, changes);
    ByteWriter& out = Begin(ServerMessage::PlayerProperties);
    out.Int32(client.player);
    WriteWireTable(out, changes);
    if (isAccepted) return Send(Others(*client.room));
    Send(client.number);
}

/// The changes become what the table holds now, for the setter to take them back.
void RoomServer::TakeBack(const WireTable& table, WireTable& changes) {
    // A key that the table lacks gets a value of kind None. With {a: 1} in the table, changes of
    // {a: 5, b: 2} become {a: 1, b: None}.
    for (auto& [key, value] : changes) {
        const auto found = table.find(key);
        value = found == table.end() ? Value::Bytes{std::uint8_t(ValueKind::None)} : found->second;
    }
}

/// False when the table would get too large. `share` is what part of it the client may fill.
bool RoomServer::Change(Client& client, WireTable& table, WireTable& changes, std::size_t share) {
    // The sizes are added as if no key were in both, so replacing needs space too: 100 entries and
    // 100 changes to the same keys count as 200. Since this comes before Merge, a refusal leaves
    // the table as it was.
    if (SizeOf(table) + SizeOf(changes) <= MAX_TABLE_BYTES / share &&
        table.size() + changes.size() <= MAX_WIRE_ENTRIES / share) {
        Merge(table, changes);
        return true;
    }
    Complain(client, ClientMessage::SetRoomProperties, "too many properties");
    TakeBack(table, changes);
    return false;
}

// The pointer to member lets SetOpen and SetVisible share one check and one answer, which carries
// both flags and goes to the master too.
void RoomServer::SetFlag(Client& client, ByteReader& in, bool ServerRoom::*flag) {
    const bool value = in.Bool();
    ServerRoom& room = *client.room;
    if (client.player != room.MasterId() || !in.Ok()) {
        return Complain(client, ClientMessage::SetOpen, "only the master opens, closes, shows and hides the room");
    }
    room.*flag = value;
    if (room.isOpen) {
        // Starts the short time in which FindNewRoom still gives the open room to others with the
        // same wish.
        room.openedAt = now;
        Trust(room);
    }
    client.lobby->changed.insert(room.name);
    ByteWriter& out = Begin(ServerMessage::Flags);
    out.Bool(room.isOpen);
    out.Bool(room.isVisible);
    Send(Others(room));
}

void RoomServer::ClosePlayer(Client& client, ByteReader& in) {
    const ServerRoom::Player* player = client.room->Find(in.Int32());
    if (client.player != client.room->MasterId()) {
        return Complain(client, ClientMessage::ClosePlayer, "only the master sends players away");
    }
    // The master can't send himself away. The client's number is passed by value, since Dismiss
    // leads to Leave, which erases what `player` points to.
    if (player && player->id != client.player) Dismiss(player->client, DisconnectCause::ClosedByMaster);
}

// Writes the head of a relayed message; the caller adds the body. When it is 100 s, a claimed 95
// stands, while 105 becomes 100, and so does 85, which is more than 10 s old. NaN fails the
// comparison and becomes 100 as well.
void RoomServer::StartRelay(const Client& client, ServerMessage kind, double sent) {
    const bool isMaster = client.player == client.room->MasterId();
    ByteWriter& out = Begin(kind);
    out.Int32(client.player);
    out.Byte(Bits(isMaster ? RelayFlags::WasMaster : RelayFlags::None));
    // Nobody can claim a time to come, which would shut out all later states.
    out.Double(sent > now - OLDEST_SENDING ? std::min(sent, now) : now);
}

void RoomServer::Relay(Client& client, ByteReader& in, ServerMessage kind) {
    const auto source = kind == ServerMessage::Event ? ClientMessage::Event : ClientMessage::Call;
    const double sent = in.Double();
    const auto receiving = static_cast<Receivers>(in.Byte());
    // A set, so that a player who is named twice gets the message once.
    std::set<int> players;
    for (int left = receiving == Receivers::Players ? in.Byte() : 0; left > 0 && in.Ok(); --left) {
        players.insert(in.Int32());
    }
    const auto caching = static_cast<Caching>(in.Byte());
    if (!in.Ok() || receiving > Receivers::Players || caching > Caching::Remove) {
        return Complain(client, source, "unreadable");
    }
    ServerRoom& room = *client.room;
    if (caching == Caching::Remove) return RemoveKept(client, in);

    // A copy to look ahead with: `in` stays at the start of the body, which is passed on whole,
    // subject included.
    ByteReader body = in;
    const int subject = kind == ServerMessage::Event ? body.Byte() : body.Int32();
    if (!body.Ok()) return Complain(client, source, "unreadable");
    StartRelay(client, kind, sent);
    message.Raw(in.Raw(in.Left()));
    switch (receiving) {
        case Receivers::Others: Send(Others(room, client.number)); break;
        case Receivers::All: Send(Others(room)); break;
        case Receivers::Master: Send(room.players.front().client); break;
        case Receivers::Players:
            for (const int id : players) {
                // An id that is not in the room, perhaps since he has just left, is passed over.
                if (const ServerRoom::Player* player = room.Find(id)) Send(player->client);
            }
    }
    if (caching == Caching::None) return;
    // Only events have their table decoded, for RemoveKept to compare with; `body` stands just
    // behind the subject here.
    WireTable content = kind == ServerMessage::Event && body.Bool() ? ReadTable(body) : WireTable();
    if (!Keep(client, {client.player, caching == Caching::ForRoom, kind, subject, {}, std::move(content)})) {
        Complain(client, source, "too much is kept for later players");
    }
}

// Takes its bytes from the shared message, so it must run before the next Begin. False means that
// nothing was kept, though the message may have gone out to those present.
bool RoomServer::Keep(const Client& client, ServerRoom::Kept kept) {
    using namespace room_limits;
    ServerRoom& room = *client.room;
    kept.guest = client.player == room.MasterId() ? 0 : client.address;
    kept.message = message.bytes;
    // Only the stored copy is marked as a replay.
    kept.message[FLAGS] |= Bits(RelayFlags::IsReplay);
    if (!room.HasPlaceFor(kept)) return false;
    // A room that keeps 60 KiB can add 3 without regard to others. Adding 5 would pass its granted
    // 64, so then the total of all rooms decides, and only then is it summed up.
    if (room.KeptBytes() + kept.Size() > KEPT_BYTES_GRANTED && KeptBytes() + kept.Size() > KEPT_BYTES_OF_ALL_ROOMS)
        return false;
    room.Keep(std::move(kept));
    return true;
}

std::size_t RoomServer::KeptBytes() const {
    std::size_t bytes = 0;
    for (const auto& [key, lobby] : lobbies) {
        for (const auto& [name, room] : lobby.rooms) bytes += room.KeptBytes();
    }
    return bytes;
}

// Drops the kept events with this code whose tables hold all wanted entries. Wanted {a: 1} matches
// {a: 1, b: 2}, but not {b: 2}; an empty table matches every event of the code. Players reach only
// their own events, the master those of everybody.
void RoomServer::RemoveKept(const Client& client, ByteReader body) {
    const int code = body.Byte();
    const bool isTable = body.Bool();
    const WireTable wanted = isTable ? ReadTable(body) : WireTable();
    if (!isTable || !body.Ok()) return;
    const bool isMaster = client.player == client.room->MasterId();
    cost += room_limits::COST_OF_SEARCHING_ONE * static_cast<double>(client.room->kept.size() * wanted.size());
    client.room->Drop([&](const ServerRoom::Kept& kept) {
        if (kept.kind != ServerMessage::Event || kept.subject != code) return false;
        if (kept.sender != client.player && !isMaster) return false;
        return std::all_of(wanted.begin(), wanted.end(), [&](const auto& entry) {
            const auto found = kept.content.find(entry.first);
            return found != kept.content.end() && found->second == entry.second;
        });
    });
}

void RoomServer::RelayState(Client& client, ByteReader& in) {
    const double sent = in.Double();
    // Read through a temporary copy, so that the view's id is still part of what is passed on
    // below.
    const int view = ByteReader(in).Int32();
    if (!client.room->Owns(client.player, view)) {
        return Complain(client, ClientMessage::State, "a state of a view that is not the sender's");
    }
    StartRelay(client, ServerMessage::State, sent);
    message.Raw(in.Raw(in.Left()));
    Send(Others(*client.room, client.number), RoomChannel::States);
}

void RoomServer::RelayDestroy(Client& client, ByteReader& in) {
    const double sent = in.Double();
    const int view = in.Int32();
    ServerRoom& room = *client.room;
    if (!room.Owns(client.player, view)) {
        return Complain(client, ClientMessage::Destroy, "the object is not the sender's");
    }
    cost += room_limits::COST_OF_SEARCHING_ONE * static_cast<double>(room.kept.size());
    // Calls on the object go, whoever sent them, so that a later joiner isn't replayed calls on
    // something that has gone.
    room.Drop([&](const ServerRoom::Kept& kept) { return kept.kind == ServerMessage::Call && kept.subject == view; });
    StartRelay(client, ServerMessage::Destroy, sent);
    message.Int32(view);
    Send(Others(room, client.number));
    // What announced a player's object may still be kept; a later player must learn that it has gone.
    if (OwnerOfView(view) != 0) Keep(client, {client.player, false, ServerMessage::Destroy, view, {}});
}

// The result looks into the shared `receivers`, so it holds only until the next call of this or of
// InLobby. It lists connection numbers, not player ids.
std::span<const int> RoomServer::Others(const ServerRoom& room, int except) {
    receivers.clear();
    for (const ServerRoom::Player& player : room.players) {
        if (player.client != except) receivers.push_back(player.client);
    }
    return receivers;
}

} // namespace engine
