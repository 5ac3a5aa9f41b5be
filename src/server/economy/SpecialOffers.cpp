/*
 * Runs the player's special offer through its life. MakeSpecialOffer picks one, copies it to
 * "Base" and notes its times in "LastSpecialOffer"; CountDownSpecialOffer refreshes the seconds
 * left and removes it at the end; WithdrawSpecialOffer takes it back early.
 */
#include "server/economy/SpecialOffers.h"

#include "engine/math/Numbers.h"

namespace server {

using engine::Value;

namespace {

const Value& OfferRules(const Call& call) { return call.Options("SpecialMarketOffers"); }

} // namespace

Value SpecialOfferOf(const Call& call, const std::string& productId) {
    for (const Value& offer : OfferRules(call)["offers"].AsList()) {
        if (offer["itemId"].AsText() == productId) return offer;
    }
    return {};
}

void MakeSpecialOffer(Call& call) {
    const Value& rules = OfferRules(call);
    const Value last = call.Profile("LastSpecialOffer");
    if (!call.Profile("CompletedTutorials")["buyVehicle"].AsBool() || call.now < UnixSecond(last["nextAt"])) return;
    const int count = static_cast<int>(rules["offers"].Size());
    // Tries each offer once, starting after the last one made: with a count of 5 and 3 offers,
    // entries 2, 0 and 1. An empty list skips the loop, and with it the division by zero.
    for (int number = last["count"].AsInt(); number < last["count"].AsInt() + count; ++number) {
        const Value& offer = rules["offers"][static_cast<std::size_t>(number % count)];
        if (call.Owns(offer["tankId"].AsInt())) continue;
        const UnixSecond end = call.now + rules["duration"].AsInt64();
        // The pause starts at the end of the offer: made at 1000 with a duration of 300 and a
        // pause of 200, it ends at 1300 and the next may come at 1500.
        call.account.profile["LastSpecialOffer"] = Value::Table{{"count", number + 1},
                                                                {"itemId", offer["itemId"]},
                                                                {"endsAt", end},
                                                                {"nextAt", end + rules["pause"].AsInt64()}};
        call.account.profile["Kits"].EditTable()["Base"] = offer;
        return CountDownSpecialOffer(call);
    }
}

void CountDownSpecialOffer(Call& call) {
    const Value offer = call.Profile("Kits")["Base"];
    if (!offer.IsTable()) return;
    const auto left = engine::Truncate<std::int64_t>(UnixSecond(call.Profile("LastSpecialOffer")["endsAt"]) - call.now);
    if (call.Owns(offer["tankId"].AsInt())) return WithdrawSpecialOffer(call);
    Value::Table& kits = call.account.profile["Kits"].EditTable();
    // Overwrites the full duration copied from the options with what is left of it.
    kits["Base"].EditTable()["duration"] = left;
    if (left < 1) kits.erase("Base"); // the game ends it by its own count
}

void WithdrawSpecialOffer(Call& call) {
    // Only the product is forgotten; "count" and "nextAt" stay, so an early end neither shortens
    // the pause nor restarts the list.
    call.account.profile["LastSpecialOffer"].EditTable().erase("itemId");
    Value kits = call.Profile("Kits");
    kits.EditTable().erase("Base");
    call.Change("Kits", kits);
}

} // namespace server
