#pragma once
#include "engine/rooms/RoomProtocol.h"
#include "engine/rooms/WireTable.h"
#include "engine/rooms/server/RoomLimits.h"

namespace engine {

/// One room as the server knows it: who is in it, what they share, and what later joiners get.
struct ServerRoom {
    struct Player {
        int client;
        int id;
        std::string name;
        WireTable properties;
    };
    /// A message kept for later joiners, as it was sent.
    struct Kept {
        int sender;
        bool isForRoom;
        ServerMessage kind;
        int subject; ///< code of an event, view of a call or destruction
        Value::Bytes message;
        WireTable content{};     ///< of an event, for removals to compare
        std::uint32_t guest = 0; ///< address of the sender; 0 when he was the master

        std::size_t Size() const;
    };

    Player* Find(int player);
    /// The creator, then always the lowest id left; 0 in an empty room.
    int MasterId() const { return players.empty() ? 0 : players.front().id; }
    RoomError Refusal(std::uint32_t address) const; ///< None when one more player may join
    bool Owns(int player, int view) const;

    bool HasPlaceFor(const Kept& kept) const;
    void Keep(Kept kept);
    std::size_t KeptBytes() const { return keptBytes; }
    /// Takes out what the function accepts.
    template <class Condition>
    void Drop(Condition condition) {
        std::erase_if(kept, [&](const Kept& one) {
            if (!condition(one)) return false;
            Forget(one);
            return true;
        });
    }

    std::string name;
    int number = 0; ///< order of creation
    bool isVisible = true;
    bool isOpen = true;
    int maxPlayers = 0;
    double emptyLifetime = 0; ///< seconds
    double emptySince = 0;
    double createdAt = 0;
    double openedAt = 0;    ///< for the last time
    bool isAwaited = false; ///< by somebody who wants to get in as soon as it opens
    WireTable properties;
    std::vector<std::string> lobbyProperties;
    WireTable wished;            ///< what the lobby would have seen of an unnamed room when it was asked for
    std::vector<Player> players; ///< by id
    std::vector<Kept> kept;      ///< in the order sent
    int lastPlayerId = 0;
    std::uint32_t creatorsAddress = 0;
    std::map<std::uint32_t, int> joins; ///< by address

private:
    struct Hoard {
        std::size_t messages = 0;
        std::size_t bytes = 0;
    };
    void Forget(const Kept& kept);

    std::size_t keptBytes = 0;
    std::map<std::uint32_t, Hoard> hoards; ///< of guests, by address
};

} // namespace engine
