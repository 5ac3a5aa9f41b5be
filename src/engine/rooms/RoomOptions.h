#pragma once
#include <string>
#include <vector>

#include "engine/value/Value.h"

namespace engine {

/// What `Rooms::CreateRoom` asks for.
struct RoomOptions {
    std::string name{}; ///< empty: the server chooses one
    bool isVisible = true;
    bool isOpen = true;
    int maxPlayers = 0;    ///< 0: no limit
    int emptyLifetime = 1; ///< ms that the room lives on without players
    Value::Table properties{};
    std::vector<std::string> lobbyProperties{}; ///< keys that those outside can see
};

/// A room as a client knows it: its own, or one of the lobby's list with only its lobby properties.
struct RoomInfo {
    std::string name;
    int playerCount = 0;
    int maxPlayers = 0;
    bool isOpen = false;
    bool isVisible = false;
    Value properties = Value::Table(); ///< always a table

    /// Everything in one line.
    std::string ToText() const;
};

struct NetworkPlayer {
    int id = 0; ///< grows with each join, never used again in the same room
    std::string name;
    Value properties = Value::Table();
};

/// A server to play on.
struct RoomRegion {
    std::string code;
    std::string address; ///< empty: the server that names it
};

} // namespace engine
