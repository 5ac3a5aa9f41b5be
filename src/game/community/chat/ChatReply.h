#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/value/OrderedMap.h"
#include "game/community/Player.h"

namespace game {
ENUM(ChatRoom, int, Unspecified = 0, Country = 1, Region = 2, City = 3, Clan = 4)
} // namespace game

namespace game::Models {

struct Message {
    explicit Message(const JsonPrefs& prefs);

    Player Sender;
    int Id; ///< higher ones are newer
    std::string Content;
    std::int64_t CreateTime; ///< Unix seconds
    bool IsModerator;
};

/// A player asks to join the clan.
struct Request {
    explicit Request(const JsonPrefs& prefs);

    int Id;
    std::int64_t CreateTime; ///< Unix seconds
    Player Applicant;

    friend bool operator==(const Request& a, const Request& b) { return a.Id == b.Id; }
};

struct Room {
    Room() = default;
    explicit Room(const JsonPrefs& prefs);
    Room(std::string name, std::string code, ChatRoom type)
        : Name(std::move(name)), Code(std::move(code)), type(type) {}

    std::string Name;
    std::string Code; ///< of its area; of a country the flag's name
    std::vector<Message> Messages;
    std::vector<Request> Requests;
    ChatRoom type = ChatRoom::Unspecified;
};

/// One reply of the chat server.
struct Chat {
    explicit Chat(const JsonPrefs& prefs);
    Chat(ChatRoom key, Room room, std::int64_t ban) : Ban(ban) { Rooms.insert_or_assign(key, std::move(room)); }

    engine::OrderedMap<ChatRoom, Room> Rooms;
    std::int64_t Ban = 0; ///< Unix second until which the player may not chat
};

} // namespace game::Models
