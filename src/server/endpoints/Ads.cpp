// Rewards for videos that were watched to their end.
#include "server/Endpoints.h"

namespace server {

using engine::Value;

namespace {

/// Silver and experience of the last battle, a second time and no more.
void DoubleBattleReward(Call& call) {
    Value::Table& battle = call.account.battle;
    const Value stats = std::as_const(battle["result"])["stats"];
    if (!stats.IsTable() || battle["wasDoubled"].AsBool() || call.IsVip())
        return call.Fail(ServerError::InvalidParameters);
    battle["wasDoubled"] = true;
    call.Give(Value::Table{{"currency", "silver"}, {"value", stats["silverBase"]}});
    call.Change("Experience", call.Profile("Experience").AsInt() + stats["experienceBase"].AsInt());
}

void FinishWatching(Call& call) {
    const std::string screen = call.Field("screen");
    const Value& offers = call.Profile("Ads");
    if (screen == "afterBattle" && offers["afterBattleScreen"]["show"].AsBool()) return DoubleBattleReward(call);
    // LATER(ModuleShop): on the screen "delivery", where "Ads" offers it, deliver the installed vehicle's awaited
    // module
    call.Fail(ServerError::InvalidParameters);
}

} // namespace

std::vector<Endpoint> AdsEndpoints() {
    return {
        {"/ads/watching/finished", {"screen"}, FinishWatching},
        {"/ads/watching/canceled", {"screen"}, [](Call&) {}}, // also follows a finished one, and takes nothing back
    };
}

} // namespace server
