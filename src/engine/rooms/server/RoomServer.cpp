/*
 * Takes in clients and their messages, sorts them into lobbies by version and application, and
 * makes each pay for the work he causes. OnMessage checks through CanPay whether the sender is in
 * debt, lets Handle pass the message to its method, and then takes off what has gathered in
 * `cost`. Answers are built in one shared `message`: Begin clears it, the caller fills it, and
 * Send hands it to the link. What depends on time alone is done by Step: silent clients, waiting
 * ones, empty rooms and the lobbies' lists.
 */
#include "engine/rooms/server/RoomServer.h"

#include "engine/text/Utf8.h"

namespace engine {

namespace {
constexpr double LIST_INTERVAL = 1;
constexpr double LOOK_INTERVAL = 0.01; ///< a look at each client costs too much for every step
constexpr double LONGEST_PAUSE = 600;
// A list is cut once it has passed this size, not before, so the rest of the message is there for
// the entry that goes beyond.
constexpr std::size_t LIST_PART = MAX_MESSAGE_BYTES / 4;
} // namespace

RoomServer::RoomServer(Link& link, std::vector<RoomRegion> regions) : link(link), regions(std::move(regions)) {}

std::size_t RoomServer::RoomCount() const {
    std::size_t count = 0;
    for (const auto& [key, lobby] : lobbies) count += lobby.rooms.size();
    return count;
}

void RoomServer::OnConnected(int number, std::uint32_t address) {
    Client& client = clients[number];
    client = {};
    client.number = number;
    client.address = address;
    client.lastHeard = now;
    // A purse that is full, unused and free of pending times equals a new one, so it can be
    // forgotten. PurseOf finds each entry here and inserts none, so the container isn't changed
    // while it is walked.
    std::erase_if(purses, [&](const auto& entry) {
        return entry.second.clients == 0 && PurseOf(entry.first).content == FullPurse() &&
               now >= std::max({entry.second.distrustedUntil, entry.second.nextPardon, entry.second.linesUntil});
    });
    ++PurseOf(address).clients;
}

// Income is added when somebody asks, not by a timer. From the deepest debt, 5 * INCOME, an
// address is back at zero after 5 seconds. A new purse starts full.
RoomServer::Purse& RoomServer::PurseOf(std::uint32_t address) {
    Purse& purse = purses.try_emplace(address, Purse{.content = FullPurse(), .countedAt = now}).first->second;
    const double earned = (now - std::exchange(purse.countedAt, now)) * room_limits::INCOME;
    purse.content = std::clamp(purse.content + earned, -room_limits::DEBT, FullPurse());
    return purse;
}

// Savings stop at one second's income, however long he was quiet. This also renews lastHeard, by
// which LookAtClients tells who is silent.
void RoomServer::CountUp(Client& client) {
    const double earned = (now - std::exchange(client.lastHeard, now)) * room_limits::INCOME;
    client.savings = std::min(client.savings + earned, room_limits::INCOME);
}

// False when he is in debt and his address can't help him out. With savings of -1000, a purse of
// 5000 gives 1000 and he goes on; a purse of 600 gives all it has, he stays at -400 and is
// refused.
bool RoomServer::CanPay(Client& client) {
    CountUp(client);
    Purse& purse = PurseOf(client.address);
    // Else a greeting, which is answered with all rooms, would be free for who has left in debt and comes again.
    if (!client.lobby && purse.content < 0) return false;
    if (client.savings >= 0) return true;
    const double help = std::clamp(purse.content, 0.0, -client.savings);
    purse.content -= help;
    client.savings += help;
    return client.savings >= 0;
}

void RoomServer::OnDisconnected(int number) {
    const auto found = clients.find(number);
    if (found == clients.end()) return;
    Client& client = found->second;
    Leave(client);
    CountUp(client);
    Purse& purse = PurseOf(client.address);
    --purse.clients;
    // Debt goes back to the address as well as savings, so coming again doesn't wipe it out.
    purse.content += client.savings;
    if (client.lobby) {
        --client.lobby->clients;
        if (client.lobby->IsUnused()) lobbies.erase(lobbies.find(client.lobby->key));
    }
    clients.erase(found);
}

void RoomServer::OnMessage(int number, std::span<const std::uint8_t> bytes) {
    const auto found = clients.find(number);
    if (found == clients.end()) return; // sent before it learned that it is closed
    Client& client = found->second;
    // Starts anew for each message; the methods below add to it as they work.
    cost = room_limits::COST_OF_MESSAGE + static_cast<double>(bytes.size());
    const std::uint32_t address = client.address;
    ByteReader in(bytes);
    const auto kind = static_cast<ClientMessage>(in.Byte());
    if (!CanPay(client)) {
        Dismiss(number, DisconnectCause::Flooding);
    } else if (bytes.empty() || bytes.size() > MAX_MESSAGE_BYTES) {
        Complain(client, kind, "of impossible size");
    } else {
        Handle(client, kind, in);
    }
    // The price is known only after the work, so savings may fall below zero here, and the next
    // message has to make up for it. If he was sent away meanwhile, his address pays; that is why
    // it was copied before.
    const auto still = clients.find(number);
    (still == clients.end() ? PurseOf(address).content : still->second.savings) -= cost;
}

// Goes from what needs nothing, through what needs a greeting, to what needs a room. The methods
// called after the check of client.room use it without looking again.
void RoomServer::Handle(Client& client, ClientMessage kind, ByteReader& in) {
    if (kind == ClientMessage::Time) return AnswerTime(client, in.Double());
    if (kind == ClientMessage::Hello) return Greet(client, in);
    if (!client.lobby) return Complain(client, kind, "before a greeting");
    switch (kind) {
        case ClientMessage::CreateRoom: return CreateRoom(client, in);
        case ClientMessage::JoinRoom: return JoinRoom(client, in);
        case ClientMessage::Pause: {
            const double seconds = in.Double();
            // Asking for 900 seconds gives 600; zero, less or NaN brings back the usual limit.
            client.patience = seconds > 0 ? std::min(seconds, LONGEST_PAUSE) : SILENCE_LIMIT;
            return;
        }
        default: break;
    }
    if (!client.room) return; // said before it learned that it has left
    switch (kind) {
        case ClientMessage::LeaveRoom: {
            const Lobby& lobby = *client.lobby;
            Leave(client);
            Begin(ServerMessage::Left);
            Send(client.number);
            // While he was in the room he got no lists, since InLobby passes over such clients, so
            // he needs all rooms and not just the changes.
            std::set<std::string> names;
            for (const auto& [name, room] : lobby.rooms) names.insert(name);
            return SendRooms(lobby, names, std::span(&client.number, 1));
        }
        case ClientMessage::SetRoomProperties: return SetRoomProperties(client, in);
        case ClientMessage::SetPlayerProperties: return SetPlayerProperties(client, in);
        case ClientMessage::SetOpen: return SetFlag(client, in, &ServerRoom::isOpen);
        case ClientMessage::SetVisible: return SetFlag(client, in, &ServerRoom::isVisible);
        case ClientMessage::ClosePlayer: return ClosePlayer(client, in);
        case ClientMessage::Event: return Relay(client, in, ServerMessage::Event);
        case ClientMessage::Call: return Relay(client, in, ServerMessage::Call);
        case ClientMessage::State: return RelayState(client, in);
        case ClientMessage::Destroy: return RelayDestroy(client, in);
        default: return Complain(client, kind, "of unknown kind");
    }
}

// Takes a client into his lobby and sends him the regions and all its rooms. It works once for
// each connection: with a lobby set, a second greeting is dropped.
void RoomServer::Greet(Client& client, ByteReader& in) {
    const std::uint8_t protocol = in.Byte();
    const std::string version = in.Text();
    const std::string application = in.Text();
    const std::string name = in.Text();
    const double clientTime = in.Double();
    if (client.lobby || !in.Ok() ||
        std::max({version.size(), application.size(), name.size()}) > room_limits::NAME_BYTES) {
        return Complain(client, ClientMessage::Hello, "unreadable");
    }
    if (protocol != ROOM_PROTOCOL)
        return Dismiss(client.number, DisconnectCause::VersionRefused, ServerMessage::Refused);
    // The newcomer is counted already: with maxClients at 100, the hundredth gets in and the next
    // one doesn't.
    if (std::cmp_greater(clients.size(), maxClients)) {
        return Dismiss(client.number, DisconnectCause::ServerFull, ServerMessage::Refused);
    }
    client.name = name;
    // Clients who differ in version or application don't see each other's rooms. Make relies on
    // the line break to find the version again for the log.
    const std::string key = version + '\n' + application;
    Lobby& lobby = lobbies[key];
    lobby.key = key;
    ++lobby.clients;
    client.lobby = &lobby;

    ByteWriter& out = Begin(ServerMessage::Welcome);
    out.Double(clientTime);
    out.Double(now);
    out.Byte(static_cast<std::uint8_t>(regions.size()));
    for (const RoomRegion& region : regions) {
        out.Text(region.code);
        out.Text(region.address);
    }
    Send(client.number);
    std::set<std::string> names;
    for (const auto& [roomName, room] : lobby.rooms) names.insert(roomName);
    SendRooms(lobby, names, std::span(&client.number, 1));
}

// His own time goes back unchanged beside the server's, so that he can tell how long the answer
// took without keeping a list of questions.
void RoomServer::AnswerTime(Client& client, double clientTime) {
    ByteWriter& out = Begin(ServerMessage::Time);
    out.Double(clientTime);
    out.Double(now);
    Send(std::span(&client.number, 1), RoomChannel::States);
}

// The number must belong to a client. The message goes out before the link is closed, and `client`
// is gone after OnDisconnected. Should the link report the end again, OnDisconnected finds nobody
// and returns.
void RoomServer::Dismiss(int number, DisconnectCause cause, ServerMessage kind) {
    const Client& client = clients[number];
    Note(client.address, "'{}' is sent away: {}", client.name, NameOf(cause));
    Begin(kind).Byte(static_cast<std::uint8_t>(cause));
    Send(number);
    OnDisconnected(number);
    link.Close(number);
}

void RoomServer::Step(double time) {
    SetTime(time);
    if (now >= nextLook) LookAtClients();
    // Comes before the lists, so that rooms which end now are reported as gone in this same step.
    if (mustEndRooms) EndEmptyRooms();
    for (auto& [key, lobby] : lobbies) {
        // After a quiet second a change goes out at once; the following ones are gathered. With a
        // list sent at 10.0, a change at 10.3 waits until 11.0.
        if (lobby.changed.empty() || now < lobby.nextList) continue;
        SendRooms(lobby, lobby.changed, InLobby(lobby));
        lobby.changed.clear();
        lobby.nextList = now + LIST_INTERVAL;
    }
}

/// Whether he has fallen silent, or waits for a room no longer.
void RoomServer::LookAtClients() {
    nextLook = now + LOOK_INTERVAL;
    // Gathered first, because Dismiss erases from the clients that are being walked. Nobody is in
    // both lists.
    std::vector<int> silent;
    std::vector<Client*> waited;
    for (auto& [number, client] : clients) {
        if (now - client.lastHeard > client.patience) {
            silent.push_back(number);
        } else if (client.wish && !MustWait(client)) {
            waited.push_back(&client);
        }
    }
    // Grant may also leave him waiting, for another room that is about to open.
    for (Client* client : waited) Grant(*client);
    for (const int number : silent) Dismiss(number, DisconnectCause::TimedOut);
}

void RoomServer::EndEmptyRooms() {
    std::vector<std::pair<Lobby*, const ServerRoom*>> empty;
    for (auto& [key, lobby] : lobbies) {
        for (const auto& [name, room] : lobby.rooms) {
            if (room.players.empty()) empty.emplace_back(&lobby, &room);
        }
    }
    // Where there are too many, the youngest stay.
    std::ranges::sort(empty, std::greater(),
                      [](const auto& entry) { return std::pair(entry.second->emptySince, entry.second->number); });
    std::map<std::uint32_t, int> ofAddress;
    std::size_t staying = 0;
    for (const auto& [lobby, room] : empty) {
        // The newest come first, so of five empty rooms that one address made, the one that has
        // been empty longest ends. Only rooms that pass the first two tests count for their
        // address.
        if (now < room->emptySince + room->emptyLifetime && staying < room_limits::EMPTY_ROOMS &&
            ++ofAddress[room->creatorsAddress] <= room_limits::EMPTY_ROOMS_PER_ADDRESS) {
            ++staying;
            continue;
        }
        // A copy, since the room that holds the name is erased below while the name is still
        // needed.
        const std::string name = room->name;
        Note(room->creatorsAddress, "Room '{}' has ended", name);
        lobby->changed.insert(name);
        lobby->rooms.erase(name);
    }
    // Those that stay must be looked at again in the next steps, until their time is over or
    // somebody has entered.
    mustEndRooms = staying > 0;
    std::erase_if(lobbies, [](const auto& entry) { return entry.second.IsUnused(); });
}

void RoomServer::Stop() {
    log.Write(LogLevel::Info, "The server stops");
    // Everybody at once: one who heard the others leave before would think that he was alone, and not come back.
    for (const auto& [number, client] : clients) {
        Begin(ServerMessage::Closed).Byte(static_cast<std::uint8_t>(DisconnectCause::ServerStopped));
        Send(number);
        link.Close(number);
    }
    // Whatever the link still reports for these numbers finds no client and is ignored.
    clients.clear();
    purses.clear();
    lobbies.clear();
}

// Tells of the named rooms, in several messages if need be. A room that has ended or is hidden
// goes out as its name and false, which takes it off the list.
void RoomServer::SendRooms(const Lobby& lobby, const std::set<std::string>& names, std::span<const int> to) {
    cost += room_limits::COST_OF_SEARCHING_ONE * static_cast<double>(names.size());
    const std::vector<int> receiving(to.begin(), to.end());
    constexpr std::size_t IS_LAST = 1;
    Begin(ServerMessage::RoomList).Bool(false);
    for (const std::string& name : names) {
        const auto room = lobby.rooms.find(name);
        const bool isListed = room != lobby.rooms.end() && room->second.isVisible;
        message.Text(name);
        message.Bool(isListed);
        if (isListed) WriteListed(message, room->second);
        if (message.bytes.size() < LIST_PART) continue;
        Send(receiving);
        Begin(ServerMessage::RoomList).Bool(false);
    }
    // Each part begins with false behind its kind, and only the last is changed: three parts carry
    // 0, 0, 1. Without any names one empty part still goes out, so the receiver learns that the
    // list is complete.
    message.bytes[IS_LAST] = 1;
    Send(receiving);
}

void RoomServer::WriteListed(ByteWriter& out, const ServerRoom& room) {
    out.Int32(room.number);
    out.Int32(static_cast<int>(room.players.size()));
    out.Int32(room.maxPlayers);
    out.Bool(room.isOpen);
    WriteWireTable(out, ListedProperties(room));
}

WireTable RoomServer::ListedProperties(const ServerRoom& room) {
    WireTable visible;
    std::size_t size = 0;
    for (const std::string& key : room.lobbyProperties) {
        const auto found = room.properties.find(key);
        if (found == room.properties.end()) continue;
        const std::size_t more = key.size() + found->second.size();
        // Passes over what doesn't fit and goes on: after 1000 bytes, one of 30 is left out, but a
        // later one of 20 still gets in.
        if (size + more > room_limits::LISTED_BYTES) continue;
        size += more;
        visible.insert_or_assign(key, found->second);
    }
    return visible;
}

// Shares `receivers` with Others, so the result holds only until either is called again.
std::span<const int> RoomServer::InLobby(const Lobby& lobby) {
    receivers.clear();
    for (const auto& [number, client] : clients) {
        if (client.lobby == &lobby && !client.room) receivers.push_back(number);
    }
    return receivers;
}

// Entries are charged as soon as they are decoded, also when the table is refused afterwards.
WireTable RoomServer::ReadTable(ByteReader& in) {
    WireTable table = ReadWireTable(in);
    cost += room_limits::COST_OF_ENTRY * static_cast<double>(table.size());
    return table;
}

// There is one buffer for all messages, so whatever was begun before must have been sent or copied
// by now.
ByteWriter& RoomServer::Begin(ServerMessage kind) {
    message.bytes.clear();
    message.Byte(static_cast<std::uint8_t>(kind));
    return message;
}

// Leaves the message as it is, so it can be sent again or kept. One of 100 bytes to 7 receivers
// costs 7 * 356 = 2492.
void RoomServer::Send(std::span<const int> to, RoomChannel channel) {
    const double costOfOne = room_limits::COST_OF_RECEIVER + static_cast<double>(message.bytes.size());
    cost += costOfOne * static_cast<double>(to.size());
    if (!to.empty()) link.Send(to, message.bytes, channel);
}

// Logs only the first complaint of each kind for a client; later ones are dropped without a line
// and without its cost.
void RoomServer::Complain(Client& client, ClientMessage kind, std::string_view what) {
    const auto number = static_cast<std::uint8_t>(kind);
    if (client.complaints[number]) return;
    client.complaints.set(number);
    WriteLog(client.address, LogLevel::Warning,
             fmt::format("Message {} of '{}' dropped: {}", number, client.name, what));
}

void RoomServer::WriteLog(std::uint32_t address, LogLevel level, std::string text) {
    cost += room_limits::COST_OF_LINE;
    Purse& purse = PurseOf(address);
    // Each line moves linesUntil ahead, and lines are left out while it would be more than 1920
    // seconds ahead. With 64 connections for an address a line takes 0.9375 seconds, so some 2048
    // can come at once; with one connection, 32.
    const double until = std::max(purse.linesUntil, now) + room_limits::LINE_INTERVAL / connectionsPerAddress;
    if (until > now + room_limits::LINE_INTERVAL * room_limits::LINES_AT_ONCE) return;
    purse.linesUntil = until;
    // Names come from outside, so they may be long, and must not start a line of their own.
    constexpr std::size_t LONGEST_LINE = 500;
    // Control characters become question marks below. The cast to unsigned keeps bytes from 128
    // up, so names in UTF-8 stay readable.
    text = Cut(text, LONGEST_LINE);
    std::replace_if(
        text.begin(), text.end(), [](char c) { return static_cast<unsigned char>(c) < ' ' || c == 127; }, '?');
    log.Write(level, text);
}

} // namespace engine
