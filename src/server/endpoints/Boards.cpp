// Leaderboards, friends, and the clock of the weekly tournament.
#include "server/Endpoints.h"
#include "server/boards/Friends.h"
#include "server/boards/Leaderboards.h"
#include "server/boards/Tournament.h"

namespace server {

namespace {

/// The name and the score that the game sends are not looked at: the account has both.
void SendBoards(Call& call) {
    RecordExperience(call, 0); // enters an account that is older than the boards
    call.reply["stats"] = Leaderboards(call);
}

void SendFriends(Call& call) {
    Friends(call).NoteSocialLink();
    call.reply["stats"] = Friends(call).Board();
}

void AddFriend(Call& call) {
    Friends(call).Add(call.Number("playerId"));
    SendFriends(call);
}

void RemoveFriend(Call& call) {
    Friends(call).Remove(call.Number("playerId"));
    SendFriends(call);
}

void SendTournamentEnd(Call& call) { call.reply["endTime"] = EndOfWeek(call.now); }

} // namespace

std::vector<Endpoint> BoardEndpoints() {
    return {
        {"/statistics/setScore", {"nickName", "score"}, SendBoards, Endpoint::ONLY_READS},
        {"/statistics/friends", {}, SendFriends, Endpoint::ONLY_READS},
        {"/player/addFriend", {"playerId"}, AddFriend},
        {"/player/removeFriend", {"playerId"}, RemoveFriend},
        {"/tournament/info", {}, SendTournamentEnd, Endpoint::ONLY_READS},
    };
}

} // namespace server
