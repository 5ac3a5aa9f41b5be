// The ways into a room. Who asks for an unnamed one may get into that which another has just been given for the same
// wish: they could not know of each other, since a battle's room is closed at first, and the lobby hears of new rooms
// only once a second.
#include "engine/rooms/server/RoomServer.h"

namespace engine {

namespace {
constexpr double LONGEST_EMPTY_LIFE = 3600;             // seconds, like all times here
constexpr double LONGEST_OPENING = 5;                   ///< for which others wait for a new room to open
constexpr double LONGEST_WAITING = 2 * LONGEST_OPENING; ///< when one such room after the other ends
constexpr double DISTRUST = 60;                         ///< of who has let others wait in vain
/// Else who ends each of his rooms before it opens, or opens it for a moment, could hold everybody up for ever.
constexpr double PARDON_INTERVAL = 300;
constexpr double LONGEST_NEWS = 2; ///< until everybody has heard that a room is open

constexpr std::string_view OWN_NAME = "Room "; ///< how the rooms begin that the server names

bool IsOfPossibleSize(const ServerRoom& room) {
    std::size_t keys = 0;
    for (const std::string& key : room.lobbyProperties) keys += key.size();
    return room.name.size() <= room_limits::NAME_BYTES && SizeOf(room.properties) <= MAX_MESSAGE_BYTES / 2 &&
           keys <= room_limits::LISTED_BYTES;
}
} // namespace

void RoomServer::CreateRoom(Client& client, ByteReader& in) {
    ServerRoom room;
    room.name = in.Text();
    room.isVisible = in.Bool();
    room.isOpen = in.Bool();
    room.maxPlayers = in.Int32();
    room.emptyLifetime = std::clamp(in.Int32() / 1000.0, 0.0, LONGEST_EMPTY_LIFE);
    room.properties = ReadTable(in);
    for (int left = in.Byte(); left > 0 && in.Ok(); --left) room.lobbyProperties.push_back(in.Text());
    WireTable own = ReadTable(in);
    if (!in.Ok() || !IsOfPossibleSize(room)) {
        Complain(client, ClientMessage::CreateRoom, "unreadable");
        return Refuse(client, RoomError::Refused, room.name, true);
    }
    if (client.room) return Refuse(client, RoomError::Refused, room.name, true);
    if (room.name.starts_with(OWN_NAME)) return Refuse(client, RoomError::NameTaken, room.name, true);
    if (!room.name.empty()) return Make(client, std::move(room), std::move(own));
    room.wished = ListedProperties(room);
    client.wish = {std::move(room), std::move(own), now + LONGEST_WAITING, {}};
    Grant(client);
}

void RoomServer::Make(Client& client, ServerRoom room, WireTable own) {
    if (RoomCount() > clients.size() + room_limits::EMPTY_ROOMS) EndEmptyRooms();
    auto& rooms = client.lobby->rooms;
    room.number = ++lastRoomNumber;
    if (room.name.empty()) room.name = fmt::format("{}{}{}", OWN_NAME, series, room.number);
    const auto [place, isNew] = rooms.try_emplace(room.name);
    if (!isNew) return Refuse(client, RoomError::NameTaken, room.name, true);
    room.creatorsAddress = client.address;
    room.createdAt = room.openedAt = now;
    const std::string& key = client.lobby->key;
    Note(client.address, "'{}' makes room '{}' for version {}{}", client.name, room.name, key.substr(0, key.find('\n')),
         describeRoom ? describeRoom(room.properties) : "");
    place->second = std::move(room);
    Enter(client, place->second, std::move(own), true);
}

void RoomServer::Grant(Client& client) {
    ServerRoom* room = FindNewRoom(client);
    if (room && !room->isOpen) {
        client.wish->awaited = room->name;
        room->isAwaited = true;
        return;
    }
    Wish wish = std::move(*client.wish);
    client.wish.reset();
    if (room) return Enter(client, *room, std::move(wish.own), false);
    Make(client, std::move(wish.room), std::move(wish.own));
}

/// The oldest one, so that all who come together end in the same.
ServerRoom* RoomServer::FindNewRoom(const Client& client) {
    auto& rooms = client.lobby->rooms;
    const std::size_t compared = 1 + client.wish->room.wished.size();
    cost += room_limits::COST_OF_SEARCHING_ONE * static_cast<double>(rooms.size() * compared);
    ServerRoom* oldest = nullptr;
    for (auto& [name, room] : rooms) {
        if (room.wished.empty() || room.wished != client.wish->room.wished) continue;
        if (room.players.empty() || !room.isVisible) continue;
        const bool isJoinable = now < room.openedAt + LONGEST_NEWS && room.Refusal(client.address) == RoomError::None;
        const bool fits = room.isOpen ? isJoinable : IsOpening(room, client);
        if (fits && (!oldest || room.number < oldest->number)) oldest = &room;
    }
    return oldest;
}

/// Whether he may wait for it. Distrust is for strangers: friends behind one router would get a room each.
bool RoomServer::IsOpening(const ServerRoom& room, const Client& client) {
    return !room.isOpen && now < std::min(room.createdAt + LONGEST_OPENING, client.wish->until) &&
           (room.creatorsAddress == client.address || now >= PurseOf(room.creatorsAddress).distrustedUntil);
}

bool RoomServer::MustWait(const Client& client) {
    const auto found = client.lobby->rooms.find(client.wish->awaited);
    if (found == client.lobby->rooms.end()) return false;
    ServerRoom& room = found->second;
    if (IsOpening(room, client)) return true;
    if (!room.isOpen && now >= room.createdAt + LONGEST_OPENING) {
        room.isAwaited = false;
        PurseOf(room.creatorsAddress).distrustedUntil = now + DISTRUST;
    }
    return false;
}

/// The room has ended before it opened.
void RoomServer::Distrust(ServerRoom& room) {
    Purse& creators = PurseOf(room.creatorsAddress);
    if (!Pardon(creators)) creators.distrustedUntil = now + DISTRUST;
}

/// The room opens: whose it is was only slow. Who has given it up and waits for the next one may come after all.
void RoomServer::Trust(ServerRoom& room) {
    cost += room_limits::COST_OF_SEARCHING_ONE * static_cast<double>(clients.size());
    for (auto& [number, client] : clients) {
        if (client.wish && client.wish->room.wished == room.wished) client.wish->awaited = room.name;
    }
    room.isAwaited = false;
    Purse& creators = PurseOf(room.creatorsAddress);
    if (now < creators.distrustedUntil && Pardon(creators)) creators.distrustedUntil = 0;
}

bool RoomServer::Pardon(Purse& purse) const {
    if (now < purse.nextPardon) return false;
    purse.nextPardon = now + PARDON_INTERVAL;
    return true;
}

void RoomServer::JoinRoom(Client& client, ByteReader& in) {
    const std::string name = in.Text();
    WireTable own = ReadTable(in);
    if (!in.Ok() || client.room) {
        Complain(client, ClientMessage::JoinRoom, "unreadable");
        return Refuse(client, RoomError::Refused, name, false);
    }
    const auto found = client.lobby->rooms.find(name);
    if (found == client.lobby->rooms.end()) return Refuse(client, RoomError::NotFound, name, false);
    const RoomError error = found->second.Refusal(client.address);
    if (error != RoomError::None) return Refuse(client, error, name, false);
    Enter(client, found->second, std::move(own), false);
}

void RoomServer::Refuse(const Client& client, RoomError error, const std::string& room, bool wasCreation) {
    ByteWriter& out = Begin(ServerMessage::NotJoined);
    out.Byte(static_cast<std::uint8_t>(error));
    out.Bool(wasCreation);
    Send(client.number);
    Note(client.address, "'{}' can't {} room '{}': {}", client.name, wasCreation ? "make" : "join", room,
         NameOf(error));
}

} // namespace engine
