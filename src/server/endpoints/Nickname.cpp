// The player's name: which one he may have, and what a change costs.
#include "engine/text/Trim.h"
#include "engine/text/Utf8.h"
#include "rules/TextLengths.h"
#include "server/Endpoints.h"
#include "server/PlayerText.h"

namespace server {

using engine::Value;

namespace {

/// Who never heard that his latest name was taken gets this one in its place. That is his game's word alone, so it
/// counts only a few times for each name that is paid.
bool IsCorrection(Call& call) {
    constexpr int MOST_CORRECTIONS = 3;
    const int corrections = call.Profile("NickCorrections").AsInt();
    if (corrections >= MOST_CORRECTIONS || !call.missedChanges.contains("NickName")) return false;
    call.account.profile["NickCorrections"] = corrections + 1;
    return true;
}

void ChangeNickName(Call& call) {
    const std::string nick(engine::Trimmed(call.Field("nick")));
    const std::size_t length = engine::LengthUtf16(nick);
    if (IsBlank(nick) || length > rules::MAX_NAME_LENGTH || !IsPlainLine(nick, length))
        return call.Fail(ServerError::InvalidNickname);
    if (nick == call.Profile("NickName").AsText()) { // asked for again by a game that missed the reply
        call.Tell({"Gold", "Silver"});
    } else if (call.Profile("NickEntered").AsBool() && !IsCorrection(call)) {
        if (!call.Pay(call.Options("GameData")["changeNickPrice"])) return;
        call.account.profile.erase("NickCorrections");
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
