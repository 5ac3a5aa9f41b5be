#include "server/economy/BattleCharges.h"

#include "rules/BattlePrices.h"
#include "server/economy/DailyTasks.h"

namespace server {

using engine::Value;

namespace {

/// What there was.
int CountUp(Value& count) {
    const int before = count.AsInt();
    count = before + 1;
    return before;
}

/// What is bought within a battle is there at once, so it is charged as far as the money goes. The rest comes out of
/// the battle's gold, which the game spends as soon as it is picked up. No page has shown a price, and `Pay` would read
/// that anew for each of thousands of events.
void Charge(Call& call, int gold) {
    const int owned = call.Profile("Gold").AsInt(), paid = std::min(gold, owned);
    if (paid > 0) call.Change("Gold", owned - paid);
    Value& owed = call.account.battle["owed"];
    owed = owed.AsInt64() + gold - paid;
}

void ChargeNext(Call& call, std::string_view what, int price, float increaseRatio) {
    constexpr int MOST_INCREASES = 24;
    const int bought = CountUp(call.account.battle[what]);
    for (int i = 0; i < std::min(bought, MOST_INCREASES); ++i) price = rules::NextPrice(price, increaseRatio);
    Charge(call, price);
}

} // namespace

/// The game also reports the respawns that are free: those of beginners, and of who was VIP at the start or is it now.
void BuyEarlyRespawn(Call& call) {
    const Value& rules = call.Options("GameData");
    const bool isBeginner = call.account.battle["level"].AsInt() <= rules["playerSandboxLevel"].AsInt();
    const bool isVip = call.account.battle["isVip"].AsBool() || call.IsVip();
    if (isVip || (isBeginner && rules["isFreeSandboxRespawn"].AsBool())) return;
    Charge(call, call.account.battle["hastenPrice"].AsInt(WholeNumber(rules["hastenPrice"])));
}

void BuyBonusForNextLife(Call& call) {
    ChargeNext(call, "bonuses", rules::BONUS_START_PRICE, rules::BONUS_PRICE_INCREASE_RATIO);
}

void BuyProlongation(Call& call) {
    ChargeNext(call, "prolongations", rules::PROLONG_START_PRICE, rules::PROLONG_PRICE_INCREASE_RATIO);
    // Time that nobody could pay is not rewarded.
    Value::Table& battle = call.account.battle;
    const std::int64_t pickedUp =
        std::min(battle["taken"]["Gold"].AsInt64(), call.content.battle["rewards"]["mostTaken"]["Gold"].AsInt64());
    if (battle["owed"].AsInt64() <= pickedUp) CountUp(battle["paidProlongations"]);
    AdvanceDailyTask(call, "Prolong");
}

} // namespace server
