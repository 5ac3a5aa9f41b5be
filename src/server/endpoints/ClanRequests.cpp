// What the game itself does about clans. They are founded and left on the web pages.
#include "server/Clans.h"
#include "server/Endpoints.h"

namespace server {

std::vector<Endpoint> ClanRequestEndpoints() {
    return {
        {"/player/addClanRequest", {"clanId"}, [](Call& call) { Clans(call).Apply(call.Number("clanId")); }},
        {"/player/approveClanRequest",
         {"requestId"},
         [](Call& call) { Clans(call).Approve(call.Number("requestId")); }},
        {"/player/rejectClanRequest", {"requestId"}, [](Call& call) { Clans(call).Reject(call.Number("requestId")); }},
    };
}

} // namespace server
