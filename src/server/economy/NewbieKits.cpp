/*
 * Keeps the newcomers' kits on offer in the profile and runs the gold kit's reward:
 * AddDailyKitGold puts gold aside, PayGoldKit hands it over, and "GoldKitAwardIsObtained" keeps
 * one sum from being paid twice.
 */
#include "server/economy/NewbieKits.h"

namespace server {

using engine::Value;

void OfferNewbieKits(Call& call) {
    const Value& options = call.Options("Kits");
    const Value offered = call.Profile("Kits")["Newbie"];
    // A table already in the profile wins even when it is empty, so a kit taken out of it doesn't
    // come back.
    Value::Table kits = (offered.IsTable() ? offered : options["Newbie"]).AsTable();
    for (auto& [id, kit] : kits) {
        Value::Table& offer = kit.EditTable();
        if (offered.IsTable() && UnixSecond(offer["availableFrom"]) <= call.now) continue; // else the clock was ahead
        offer["needToShow"] = true;
        offer["availableFrom"] = call.now - 60; // the game's clock lags by the time that the reply took
        offer["availableTo"] = call.now + options["offerSeconds"].AsInt64();
    }
    call.account.profile["Kits"].EditTable()["Newbie"] = kits;
}

void AddDailyKitGold(Call& call) {
    const Value kit = call.Profile("GoldKit");
    if (kit["days"].AsInt() < 1) return;
    // Gold not collected is carried over: 100 waiting and a reward of 50 make 150; had the 100
    // been collected, 50.
    const int waiting = call.Profile("GoldKitAwardIsObtained").AsBool() ? 0 : call.Profile("GoldKitAwardVal").AsInt();
    call.account.profile["GoldKit"].EditTable()["days"] = kit["days"].AsInt() - 1;
    call.Change("GoldKitAwardVal", waiting + kit["dailyReward"].AsInt());
    call.Change("GoldKitAwardIsObtained", false);
}

void PayGoldKit(Call& call) {
    const bool isPaid = call.Profile("GoldKitAwardIsObtained").AsBool(true);
    call.Give(Gold(isPaid ? 0 : call.Profile("GoldKitAwardVal").AsInt()));
    call.Change("GoldKitAwardIsObtained", true);
}

} // namespace server
