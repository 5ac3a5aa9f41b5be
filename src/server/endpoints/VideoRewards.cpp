// Rewards for videos that were watched to their end.
#include "server/Endpoints.h"
#include "server/economy/Garage.h"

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
    call.Give(Silver(stats["silverBase"].AsInt()));
    call.Change("Experience", call.Profile("Experience").AsInt() + stats["experienceBase"].AsInt());
}

/// The installed vehicle's, when it would have come within so many seconds.
void DeliverModuleForVideo(Call& call, int longestWait) {
    Garage garage(call);
    Value::Table* vehicle = garage.Find(call.Profile("CurrentTank").AsInt());
    const std::int64_t seconds = vehicle ? garage.SecondsToDelivery(*vehicle) : 0;
    if (seconds == 0 || seconds > longestWait) return call.Fail(ServerError::InvalidParameters);
    Garage::DeliverModule(*vehicle);
    garage.SaveUntold();
}

void FinishWatching(Call& call) {
    const std::string screen = call.Field("screen");
    const Value& offers = call.Profile("Ads");
    if (screen == "afterBattle" && offers["afterBattleScreen"]["show"].AsBool()) return DoubleBattleReward(call);
    if (screen == "delivery" && offers["deliveryScreen"]["show"].AsBool())
        return DeliverModuleForVideo(call, offers["deliveryScreen"]["timeToShow"].AsInt());
    call.Fail(ServerError::InvalidParameters);
}

} // namespace

std::vector<Endpoint> VideoRewardEndpoints() {
    return {
        {"/ads/watching/finished", {"screen"}, FinishWatching},
        {"/ads/watching/canceled", {"screen"}, [](Call&) {}}, // also follows a finished one, and takes nothing back
    };
}

} // namespace server
