#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/value/OrderedMap.h"
#include "game/community/Player.h"

namespace game {
ENUM(ChatRoom, int, Unspecified = 0, Country = 1, Region = 2, City = 3, Clan = 4)
} // namespace game

namespace Models {

struct Message {
    explicit Message(const game::JsonPrefs& prefs);

    Player Sender;
    int Id; ///< higher ones are newer
    std::string Content;
    std::int64_t CreateTime; ///< Unix seconds
    bool IsModerator;
};

/// A player asks to join the clan.
struct Request {
    explicit Request(const game::JsonPrefs& prefs);

    int Id;
    std::int64_t CreateTime; ///< Unix seconds
    Player Applicant;

    friend bool operator==(const Request& a, const Request& b) { return a.Id == b.Id; }
};

struct Room {
    Room() = default;
    explicit Room(const game::JsonPrefs& prefs);

    std::string Name;
    std::string Code; ///< of its area; of a country the flag's name
    std::vector<Message> Messages;
    std::vector<Request> Requests;
    game::ChatRoom type = game::ChatRoom::Unspecified;
};

/// One reply of the chat server.
struct Chat {
    explicit Chat(const game::JsonPrefs& prefs);

    engine::OrderedMap<game::ChatRoom, Room> Rooms;
    std::int64_t Ban = 0; ///< Unix second until which the player may not chat
};

} // namespace Models
