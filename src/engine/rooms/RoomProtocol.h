#pragma once
#include <cstdint>

#include "engine/value/Enum.h"

namespace engine {

// What clients and the server say to each other: one byte for the kind, then the fields in the order given here.
// Numbers are little-endian, a text is its length and its UTF-8 bytes, a table is a WireTable.

constexpr std::uint8_t ROOM_PROTOCOL = 1; ///< changes when any message does
constexpr std::uint16_t ROOM_PORT = 17900;
constexpr int MAX_ROOM_CLIENTS = 4095;
constexpr int LAST_PLAYER_ID = 899;  ///< higher ids belong to bots
constexpr double SILENCE_LIMIT = 10; ///< seconds after which a silent peer counts as gone

/// Everything but states is reliable and arrives in the order sent. A state that is late or lost stays so.
enum class RoomChannel : std::uint8_t { Reliable, States };

enum class ClientMessage : std::uint8_t {
    Hello,      ///< byte protocol, version, application id, player name, double own time
    Time,       ///< double own time: answered by the same with the server's time
    CreateRoom, ///< RoomOptions, own properties
    JoinRoom,   ///< name, own properties
    LeaveRoom,
    SetRoomProperties,   ///< table
    SetPlayerProperties, ///< table, always the sender's own
    SetOpen,             ///< bool
    SetVisible,          ///< bool
    ClosePlayer,         ///< int player
    Event,               ///< Relayed, byte code, content
    Call,                ///< Relayed, int view, name, arguments
    State,               ///< double time, int view, items
    Destroy,             ///< double time, int view
    Pause,               ///< double seconds for which the server waits; 0 ends it
};

enum class ServerMessage : std::uint8_t {
    Welcome,    ///< Time's fields, then the regions: byte count, each code and address
    Refused,    ///< byte DisconnectCause; the server closes the connection
    Closed,     ///< the same, later
    Time,       ///< double the client's time, double the server's
    RoomList,   ///< bool is last part, then rooms to the end: see RoomServer::WriteListed
    NotJoined,  ///< byte RoomError, bool was it a creation
    Joining,    ///< bool created, int own id, name, bool open, bool visible, int maximum, properties
    Player,     ///< int id, int master, name, properties: one that is there, or that joins
    Joined,     ///< the player list is complete
    PlayerLeft, ///< int id, int master
    Left,
    RoomProperties,   ///< int setter, table
    PlayerProperties, ///< int player, table
    Flags,            ///< bool open, bool visible
    // From another player: int sender, byte RelayFlags, double time, then the sender's own fields from the code or
    // view on.
    Event,
    Call,
    State,
    Destroy,
};

enum class RelayFlags : std::uint8_t { None = 0, WasMaster = 1, IsReplay = 2 };

/// Who gets an event or call: a byte, for Players followed by a byte count and their int ids.
enum class Receivers : std::uint8_t { Others, All, Master, Players };

/// What becomes of an event or call for those who join later.
enum class Caching : std::uint8_t {
    None,
    ForSender, ///< kept until the sender leaves
    ForRoom,   ///< kept while the room lives
    Remove,    ///< takes out the kept events of this code that hold all keys and values of this one; nobody gets it
};

ENUM(DisconnectCause, std::uint8_t, None, ServiceUnreachable, VersionRefused, ServerFull, TimedOut, ClosedByMaster,
     ServerStopped, Flooding)

ENUM(RoomError, std::uint8_t, None, NotFound, Closed, Full, NameTaken, Refused)

} // namespace engine
