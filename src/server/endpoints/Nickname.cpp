// The player's name: which one he may have, and what a change costs.
#include "engine/text/Trim.h"
#include "engine/text/Utf8.h"
#include "server/Endpoints.h"
#include "server/PlayerText.h"

namespace server {

using engine::Value;

namespace {

constexpr std::size_t LONGEST_NICKNAME = 14; ///< UTF-16 units; the game cuts at the same (Settings.Nickname.cpp)

void ChangeNickName(Call& call) {
    const std::string nick(engine::Trimmed(call.Field("nick")));
    const std::size_t length = engine::LengthUtf16(nick);
    if (IsBlank(nick) || length > LONGEST_NICKNAME || !IsPlainLine(nick, length))
        return call.Fail(ServerError::InvalidNickname);
    // Who never heard that his latest name was taken gets this one in its place.
    const bool isFree = !call.Profile("NickEntered").AsBool() || call.missedChanges.contains("NickName");
    if (nick == call.Profile("NickName").AsText()) { // asked for again by a game that missed the reply
        call.Tell({"Gold", "Silver"});
    } else if (!isFree && !call.Pay(call.Options("GameData")["changeNickPrice"])) {
        return;
    }
    call.Change("NickName", nick);
    call.Change("NickEntered", true);
}

void RejectNickName(Call& call) { call.Change("NickRejected", true); }

} // namespace

std::vector<Endpoint> NicknameEndpoints() {
    return {
        {"/player/changeNickName", {"nick"}, ChangeNickName},
        {"/player/rejectNickName", {}, RejectNickName},
    };
}

} // namespace server
