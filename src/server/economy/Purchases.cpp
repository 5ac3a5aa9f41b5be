/*
 * Sells the bank's products in two steps. RecordPurchase checks whether the player may buy and
 * notes the transaction in the purchases table; CreditPurchases later takes the open rows, gives
 * what each product holds and marks them as credited. The newcomers' kits live in the profile
 * under "Kits" / "Newbie": OfferKits puts them there, and they leave when bought or when their
 * vehicle is owned. A kit with a daily reward fills "GoldKit", which AddDailyKitGold then uses up
 * day by day.
 */
#include "server/economy/Purchases.h"

#include "server/economy/Garage.h"
#include "server/economy/SpecialOffers.h"

namespace server {

using engine::Value;

namespace {

/// None when the list lacks it.
Value WithId(const Value& list, const std::string& id) {
    const auto found = std::ranges::find(list.AsList(), id, [](const Value& entry) { return entry["id"].AsText(); });
    return found == list.AsList().end() ? Value() : *found;
}

/// The offer on a product that the player was shown at that time.
Value OfferOn(const Call& call, const Value& product, std::int64_t time) {
    const Value& offers = call.Options("DiscountOfferItems");
    const std::string& type = product["type"].AsText();
    // Judged by the time of purchase, not of crediting: with an end at 1000, a purchase at 999
    // keeps its discount however late it is credited. An end of "week" sets no limit.
    const bool isOver = offers["endTime"].AsText() != "week" && time >= offers["endTime"].AsInt64();
    if (isOver || call.Profile(fmt::format("Is{}DiscountLimitReached", type)).AsBool()) return {};
    return WithId(offers[type == "Vip" ? "VIPOffers" : "BankOffers"], product["id"].AsText());
}

bool OwnsVehicleOf(const Call& call, const Value& goods) { return call.Owns(goods["content"]["Vehicle"].AsInt()); }

bool IsOffered(const Call& call, const Value& kit) {
    // The window includes its first second and excludes its last: from 940 to 1500, a purchase at
    // 1500 is too late.
    return kit["needToShow"].AsBool() && call.now >= kit["availableFrom"].AsInt64() &&
           call.now < kit["availableTo"].AsInt64() && !OwnsVehicleOf(call, kit);
}

void GiveVipTime(Call& call, std::int64_t seconds) {
    // VIP time that still runs is prolonged, and time that has lapsed starts from now: at 800, 100
    // seconds turn an end of 500 into 900, and one of 1000 into 1100.
    const std::int64_t end = std::max(call.Profile("VipExpiration").AsInt64(), call.now) + seconds;
    call.Change("VipExpiration", std::min<std::int64_t>(end, INT32_MAX));
}

/// `content` names the vehicle, and perhaps a camouflage and a decal for it.
void GiveVehicle(Call& call, const Value& content) {
    Garage garage(call);
    // Add has to come before Find, whose result is dereferenced at once; Save comes last, after
    // the bodykits are set on the vehicle.
    garage.Add(content["Vehicle"].AsInt());
    Value::Table& vehicle = *garage.Find(content["Vehicle"].AsInt());
    const auto rent = [&](const char* part, const char* list, Garage::Bodykits kind) {
        for (const Value& bodykit : call.Options("TanksData")[list].AsList()) {
            // A part whose number matches no entry of the list rents nothing and leaves the
            // installed one in place.
            if (bodykit["id"].AsInt() != content[part].AsInt()) continue;
            garage.Rent(vehicle, kind, bodykit["id"].AsInt(), bodykit["lifetime"].AsDouble());
            vehicle[kind.installed] = bodykit["id"];
        }
    };
    rent("Pattern", "patterns", Garage::CAMOUFLAGES);
    rent("Decal", "decals", Garage::DECALS);
    garage.Save();
}

void WithdrawKit(Call& call, const std::string& id) {
    // Edits a copy of all "Kits" and hands it back whole, so that other entries, such as the
    // special offer in "Base", survive.
    Value kits = call.Profile("Kits");
    kits.EditTable()["Newbie"].EditTable().erase(id);
    call.Change("Kits", kits);
}

void GiveKit(Call& call, const std::string& id) {
    // Taken from the profile, not the options, so the player gets the kit as it was offered to
    // him. It has to be read before WithdrawKit erases it.
    const Value kit = call.Profile("Kits")["Newbie"][id];
    if (kit["content"].IsTable()) GiveVehicle(call, kit["content"]);
    if (kit["dailyReward"].IsNumber()) {
        call.account.profile["GoldKit"] = Value::Table{{"dailyReward", kit["dailyReward"]}, {"days", kit["duration"]}};
    }
    WithdrawKit(call, id);
}

/// A camouflage or decal without a vehicle goes to the installed one.
void GiveSpecialOffer(Call& call, const Value& offer) {
    for (const char* currency : {"gold", "silver"})
        call.Give(Value::Table{{"currency", currency}, {"value", offer[currency]}});
    // The offer counts VIP in days, while GiveVipTime takes seconds.
    if (offer["vip"].AsInt() > 0) GiveVipTime(call, offer["vip"].AsInt() * DAY);
    GiveVehicle(call, Value::Table{{"Vehicle", offer["tankId"].AsInt(call.Profile("CurrentTank").AsInt())},
                                   {"Pattern", offer["camouflageId"]},
                                   {"Decal", offer["decalId"]}});
    // Another offer may have taken its place since the purchase; that one stays.
    if (call.Profile("LastSpecialOffer")["itemId"] == offer["itemId"]) WithdrawSpecialOffer(call);
}

void Credit(Call& call, const Value& product, std::int64_t boughtAt) {
    const Value offer = OfferOn(call, product, boughtAt);
    // The checks from here on don't exclude each other: one product may bring money, VIP time, a
    // vehicle, a special offer and a kit together. A discount replaces the price, but for VIP it
    // adds days: 7 days with a "durationDiff" of 2 make 9.
    if (product["price"].IsTable()) call.Give(offer["price"].IsTable() ? offer["price"] : product["price"]);
    if (product["vipSeconds"].IsNumber()) {
        GiveVipTime(call, product["vipSeconds"].AsInt64() + offer["durationDiff"].AsInt64() * DAY);
    }
    if (product["content"].IsTable()) GiveVehicle(call, product["content"]);
    if (const Value special = SpecialOfferOf(call, product["id"].AsText()); special.IsTable())
        GiveSpecialOffer(call, special);
    if (call.Profile("Kits")["Newbie"][product["id"].AsText()].IsTable()) GiveKit(call, product["id"].AsText());
}

} // namespace

bool RecordPurchase(Call& call, const std::string& transactionId, const std::string& productId) {
    const auto known = call.database.Run("SELECT account, product FROM purchases WHERE id = ?", {transactionId});
    // Comes before the checks of the offer, since a purchase noted earlier must still be confirmed
    // after its offer has ended. The same transaction under another account or product is refused.
    if (!known.empty()) return known[0][0].AsInt() == call.account.id && known[0][1].AsText() == productId;

    const Value product = WithId(call.Options("DonateCatalog"), productId);
    const bool isKit = call.Options("Kits")["Newbie"][productId].IsTable();
    // An unknown product is none, so it fails here as an inactive one does. The options tell
    // whether it is a kit, the profile whether this player may still have it.
    if (!product["isActive"].AsBool() || (isKit && !IsOffered(call, call.Profile("Kits")["Newbie"][productId]))) {
        return false;
    }
    if (SpecialOfferOf(call, productId).IsTable() && !IsSpeciallyOffered(call, productId)) return false;
    const bool isSoldOnce = isKit || product["iapType"].AsText() == "NonConsumable";
    const char* earlier = "SELECT id FROM purchases WHERE account = ? AND product = ?";
    // An earlier row counts whether or not it has been credited yet.
    if (isSoldOnce && !call.database.Run(earlier, {call.account.id, productId}).empty()) return false;
    // Only notes the purchase; "boughtAt" later decides which discount applies.
    call.database.Run("INSERT INTO purchases (id, account, product, boughtAt) VALUES (?, ?, ?, ?)",
                      {transactionId, call.account.id, productId, call.now});
    return true;
}

void CreditPurchases(Call& call) {
    const char* open =
        "SELECT id, product, boughtAt FROM purchases WHERE account = ? AND NOT isCredited ORDER BY rowid";
    // Goes through the purchases in the order in which they were noted, and marks each by itself,
    // so a product that has to wait doesn't hold up the others.
    for (const Database::Row& row : call.database.Run(open, {call.account.id})) {
        const Value product = WithId(call.Options("DonateCatalog"), row[1].AsText());
        if (product.IsNone()) continue; // it waits until the catalogue has it again
        Credit(call, product, row[2].AsInt64());
        call.database.Run("UPDATE purchases SET isCredited = 1 WHERE id = ?", {row[0]});
    }
}

void OfferKits(Call& call) {
    // An empty table counts as well: once all kits are bought or withdrawn, none is offered again.
    if (call.Profile("Kits")["Newbie"].IsTable()) return;
    const Value& options = call.Options("Kits");
    Value::Table kits = options["Newbie"].AsTable();
    for (auto& [id, kit] : kits) {
        Value::Table& offer = kit.EditTable();
        offer["needToShow"] = true;
        offer["availableFrom"] = call.now - 60; // the game's clock lags by the time that the reply took
        offer["availableTo"] = call.now + options["offerSeconds"].AsInt64();
    }
    call.account.profile["Kits"].EditTable()["Newbie"] = kits;
}

void WithdrawKitsOfOwnedVehicles(Call& call) {
    // A copy, because WithdrawKit changes the profile's table while this loop runs.
    const Value kits = call.Profile("Kits")["Newbie"];
    for (const auto& [id, kit] : kits.AsTable()) {
        if (OwnsVehicleOf(call, kit)) WithdrawKit(call, id);
    }
}

void AddDailyKitGold(Call& call) {
    const Value kit = call.Profile("GoldKit");
    if (kit["days"].AsInt() < 1) return;
    // Has to be read before the flag is reset below, or gold already collected would be added
    // again.
    const int waiting = call.Profile("GoldKitAwardIsObtained").AsBool() ? 0 : call.Profile("GoldKitAwardVal").AsInt();
    call.account.profile["GoldKit"].EditTable()["days"] = kit["days"].AsInt() - 1;
    call.Change("GoldKitAwardVal", waiting + kit["dailyReward"].AsInt());
    call.Change("GoldKitAwardIsObtained", false);
}

} // namespace server
