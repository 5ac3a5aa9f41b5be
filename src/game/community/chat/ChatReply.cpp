/*
 * Builds the chat's data from a JSON reply, from the top down: a Chat makes its Rooms, a Room its
 * Messages and Requests, and these their Players. List elements that are not tables are skipped.
 */
#include "game/community/chat/ChatReply.h"

#include "engine/text/Case.h"
#include "game/core/json/JsonPrefs.h"

namespace game::Models {

using namespace engine;

// The sender is read from the same table as the message, not from a nested one.
Message::Message(const JsonPrefs& prefs)
    : Sender(Player::Create(prefs)),
      Id(prefs.ValueInt("messageId")),
      Content(prefs.ValueString("message")),
      CreateTime(prefs.ValueLong("createTime")),
      IsModerator(prefs.ValueBool("isModerator")) {}

Request::Request(const JsonPrefs& prefs)
    : Id(prefs.ValueInt("requestId")), CreateTime(prefs.ValueLong("createTime")), Applicant(Player::Create(prefs)) {}

// Leaves type Unspecified; the kind of room is the key in Chat::Rooms.
Room::Room(const JsonPrefs& prefs) : Name(prefs.ValueString("name")), Code(prefs.ValueString("code")) {
    for (const Value& element : prefs.ValueObjectList("messages")) {
        if (element.IsTable()) Messages.emplace_back(JsonPrefs(element));
    }
    for (const Value& element : prefs.ValueObjectList("requests")) {
        if (element.IsTable()) Requests.emplace_back(JsonPrefs(element));
    }
}

Chat::Chat(const JsonPrefs& prefs) : Ban(prefs.ValueLong("ban")) {
    for (const ChatRoom room : ValuesOf<ChatRoom>()) {
        // Country is looked up as "messages/country"; a room without a table gets no entry in
        // Rooms.
        const Value& object = prefs.Value("messages/" + Lower(NameOf(room)));
        if (object.IsTable()) Rooms.insert_or_assign(room, Room(JsonPrefs(object)));
    }
}

} // namespace game::Models
