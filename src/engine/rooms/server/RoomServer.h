#pragma once
#include <bitset>
#include <set>

#include "engine/core/LogSinks.h"
#include "engine/rooms/RoomOptions.h"
#include "engine/rooms/server/ServerRoom.h"

namespace engine {

/// All rules of the realtime service: lobbies, rooms, who may say what and who hears it. Knows nothing of sockets and
/// nothing of the game: a transport hands it bytes and time, and sends what it answers.
class RoomServer {
public:
    class Link {
    public:
        virtual ~Link() = default;
        virtual void Send(std::span<const int> clients, std::span<const std::uint8_t> message, RoomChannel channel) = 0;
        /// After his last message, which says why. What else still waits for a slow reader may be dropped.
        virtual void Close(int client) = 0;
    };

    explicit RoomServer(Link& link, std::vector<RoomRegion> regions = {});

    /// `address` is the same for all clients of one machine.
    void OnConnected(int client, std::uint32_t address);
    void OnDisconnected(int client);
    void OnMessage(int client, std::span<const std::uint8_t> message);
    /// Seconds on a clock that never goes back.
    void Step(double time);
    /// Between steps, so that a message is not dated back to the last one.
    void SetTime(double time) { now = std::max(now, time); }
    /// Sends everyone away.
    void Stop();

    std::size_t ClientCount() const { return clients.size(); }
    std::size_t RoomCount() const;
    std::size_t LobbyCount() const { return lobbies.size(); }
    LogSinks log; ///< a line for each join, leave and refusal
    /// Adds to the line of a new room what it is for; none: nothing.
    std::function<std::string(const WireTable& properties)> describeRoom;
    /// In the names of unnamed rooms. Another at each start: who comes back after one must not take a stranger's room
    /// for his own.
    std::string series;
    int maxClients = MAX_ROOM_CLIENTS;
    int connectionsPerAddress = room_limits::CONNECTIONS_PER_ADDRESS; ///< the transport sees to it

private:
    struct Lobby {
        std::string key; ///< version and application id
        int clients = 0; ///< those in its rooms too
        std::map<std::string, ServerRoom, std::less<>> rooms;
        std::set<std::string> changed; ///< rooms that the lobby's clients have not heard of
        double nextList = 0;

        bool IsUnused() const { return clients == 0 && rooms.empty(); }
    };
    /// For a room without a name, which may come true in somebody else's.
    struct Wish {
        ServerRoom room;
        WireTable own;
        double until;        ///< then he gets it as it is
        std::string awaited; ///< the room that he waits for
    };
    struct Purse {
        int clients = 0;
        double content; ///< at `countedAt`
        double countedAt;
        double distrustedUntil = 0; ///< strangers don't wait for the rooms of this address
        double nextPardon = 0;      ///< not before is that forgiven
        double linesUntil = 0;      ///< then it may fill the log with as many lines as ever
    };
    struct Client {
        int number;
        std::uint32_t address = 0;
        std::string name;
        Lobby* lobby = nullptr;
        ServerRoom* room = nullptr;
        int player = 0;
        std::optional<Wish> wish;
        double lastHeard = 0;
        double savings = 0; ///< at `lastHeard`
        double patience = SILENCE_LIMIT;
        std::bitset<256> complaints; ///< kinds of message that were refused already
    };

    void Handle(Client& client, ClientMessage kind, ByteReader& in);
    void Greet(Client& client, ByteReader& in);
    void AnswerTime(Client& client, double clientTime);
    double FullPurse() const { return room_limits::RESERVE * std::max(1, connectionsPerAddress / 16); }
    Purse& PurseOf(std::uint32_t address);
    void CountUp(Client& client);
    bool CanPay(Client& client);
    /// Every table that comes in is read here, since its entries cost more than their bytes.
    WireTable ReadTable(ByteReader& in);
    void CreateRoom(Client& client, ByteReader& in);
    void Make(Client& client, ServerRoom room, WireTable own);
    void Grant(Client& client);
    ServerRoom* FindNewRoom(const Client& client);
    bool IsOpening(const ServerRoom& room, const Client& client);
    bool MustWait(const Client& client);
    void Distrust(ServerRoom& room);
    void Trust(ServerRoom& room);
    bool Pardon(Purse& purse) const;
    void JoinRoom(Client& client, ByteReader& in);
    void Refuse(const Client& client, RoomError error, const std::string& room, bool wasCreation);
    void Enter(Client& client, ServerRoom& room, WireTable properties, bool isCreator);
    void Leave(Client& client);
    void Dismiss(int client, DisconnectCause cause, ServerMessage kind = ServerMessage::Closed);

    void SetRoomProperties(Client& client, ByteReader& in);
    void SetPlayerProperties(Client& client, ByteReader& in);
    static void TakeBack(const WireTable& table, WireTable& changes);
    bool Change(Client& client, WireTable& table, WireTable& changes, std::size_t share = 1);
    void SetFlag(Client& client, ByteReader& in, bool ServerRoom::*flag);
    void ClosePlayer(Client& client, ByteReader& in);
    void Relay(Client& client, ByteReader& in, ServerMessage kind);
    void RelayState(Client& client, ByteReader& in);
    void RelayDestroy(Client& client, ByteReader& in);
    void StartRelay(const Client& client, ServerMessage kind, double sent);
    /// The message being written, as a replay; false when there is no space for it.
    bool Keep(const Client& client, ServerRoom::Kept kept);
    std::size_t KeptBytes() const;
    void RemoveKept(const Client& client, ByteReader body);

    ByteWriter& Begin(ServerMessage kind);
    void Send(int client) { Send(std::span(&client, 1)); }
    void Send(std::span<const int> to, RoomChannel channel = RoomChannel::Reliable);
    /// Everyone in the room but one client.
    std::span<const int> Others(const ServerRoom& room, int except = -1);
    std::span<const int> InLobby(const Lobby& lobby);
    void SendRooms(const Lobby& lobby, const std::set<std::string>& names, std::span<const int> to);
    static void WriteListed(ByteWriter& out, const ServerRoom& room);
    static WireTable ListedProperties(const ServerRoom& room);
    void LookAtClients();
    void EndEmptyRooms();

    /// One line for each client and kind of message, paid for like any other.
    void Complain(Client& client, ClientMessage kind, std::string_view what);
    template <class... Args>
    void Note(std::uint32_t address, fmt::format_string<Args...> format, Args&&... args) {
        WriteLog(address, LogLevel::Info, fmt::format(format, std::forward<Args>(args)...));
    }
    /// Left out when there were too many for that address.
    void WriteLog(std::uint32_t address, LogLevel level, std::string text);

    Link& link;
    std::vector<RoomRegion> regions;
    std::map<int, Client> clients;
    std::map<std::uint32_t, Purse> purses; ///< by address
    std::map<std::string, Lobby> lobbies;
    double now = 0;
    double nextLook = 0; ///< at the clients
    int lastRoomNumber = 0;
    bool mustEndRooms = false;
    double cost = 0;    ///< of the message being handled, to its sender; what `Step` does costs nobody anything
    ByteWriter message; ///< the one being written; kept for its memory
    std::vector<int> receivers;
};

} // namespace engine
