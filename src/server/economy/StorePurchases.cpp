#include "server/economy/StorePurchases.h"

#include "engine/value/Json.h"
#include "server/economy/Garage.h"
#include "server/economy/SpecialOffers.h"
#include "server/economy/Vip.h"

namespace server {

using engine::Value;

namespace {

/// None when the bank does not sell it.
Value BankProduct(const Call& call, const std::string& id) {
    const Value::List& list = call.Options("DonateCatalog").AsList();
    const auto found = std::ranges::find(list, id, [](const Value& entry) { return entry["id"].AsText(); });
    return found == list.end() ? Value() : *found;
}

const Value& OfferOn(const ServerContent& content, const Value& product) {
    static const Value none{};
    const Value& offers = content.options["options"]["DiscountOfferItems"];
    const Value::List& list = offers[product["type"].AsText() == "Vip" ? "VIPOffers" : "BankOffers"].AsList();
    const auto found = std::ranges::find(list, product["id"], [](const Value& offer) { return offer["id"]; });
    return found == list.end() ? none : *found;
}

/// Money or days of VIP, as the product's card says it.
int AmountOnCard(const Value& product, const Value& offer) {
    if (product["type"].AsText() == "Vip")
        return static_cast<int>(WholeNumber(product["vipSeconds"]) / DAY) + WholeNumber(offer["durationDiff"]);
    return WholeNumber((offer["price"].IsTable() ? offer : product)["price"]["value"]);
}

/// What the player's card said, if this server has ever promised that. Who doesn't tell is believed to have seen what
/// was true when the server heard of it.
int Promised(const Call& call, const Value& product, const std::optional<int>& shown, UnixSecond heardAt) {
    const char* known = "SELECT 1 FROM cardAmounts WHERE product = ? AND amount = ?";
    if (shown && !call.database.Run(known, {product["id"], *shown}).empty()) return *shown;
    const Value& end = call.Options("DiscountOfferItems")["endTime"];
    const bool isRunning = end.AsText() == "week" || heardAt < UnixSecond(end);
    const bool isOverLimit = call.Profile(fmt::format("Is{}DiscountLimitReached", product["type"].AsText())).AsBool();
    return AmountOnCard(product, isRunning && !isOverLimit ? OfferOn(call.content, product) : Value());
}

/// As the player was shown it, if it is still offered to him; else as the options have it.
Value KitOf(const Call& call, const std::string& productId) {
    const Value& offered = call.Profile("Kits")["Newbie"][productId];
    return offered.IsTable() ? offered : call.Options("Kits")["Newbie"][productId];
}

Value SpecialOfferFor(const Call& call, const std::string& productId) {
    const Value& offered = call.Profile("Kits")["Base"];
    return offered["itemId"].AsText() == productId ? offered : SpecialOfferOf(call, productId);
}

/// All that a purchase brings, in the form in which it is kept until the player gets it: {"money": [prices],
/// "vipSeconds", "content": {"Vehicle", "Pattern", "Decal"}, "dailyReward", "duration"}.
Value GoodsOf(const Call& call, const Value& product, const std::optional<int>& shown, UnixSecond heardAt) {
    const std::string& id = product["id"].AsText();
    const Value kit = KitOf(call, id), special = SpecialOfferFor(call, id);
    const int promised = Promised(call, product, shown, heardAt);
    const bool isVip = product["type"].AsText() == "Vip";

    Value::List money;
    if (product["price"].IsTable())
        money.push_back(Value::Table{{"currency", product["price"]["currency"]}, {"value", promised}});
    if (special.IsTable()) {
        money.push_back(Gold(WholeNumber(special["gold"])));
        money.push_back(Silver(WholeNumber(special["silver"])));
    }
    Value::Table content = product["content"].AsTable();
    for (const auto& [part, number] : kit["content"].AsTable()) content[part] = number;
    for (const auto& [part, key] :
         {std::pair("Vehicle", "tankId"), {"Pattern", "camouflageId"}, {"Decal", "decalId"}}) {
        if (special[key].IsNumber()) content[part] = special[key];
    }
    const std::int64_t vipSeconds = isVip ? promised * DAY : WholeNumber(product["vipSeconds"]);
    return Value::Table{{"money", money},
                        {"vipSeconds", vipSeconds + WholeNumber(special["vip"]) * DAY},
                        {"content", content},
                        {"dailyReward", WholeNumber(kit["dailyReward"])},
                        {"duration", WholeNumber(kit["duration"])}};
}

/// A camouflage or decal without a vehicle goes to the installed one.
void GiveVehicle(Call& call, const Value& content) {
    const int id = content["Vehicle"].AsInt(call.Profile("CurrentTank").AsInt());
    Garage garage(call);
    garage.Add(id);
    Value::Table& vehicle = *garage.Find(id);
    const auto rent = [&](const char* part, const char* list, Garage::Bodykits kind) {
        for (const Value& bodykit : call.Options("TanksData")[list].AsList()) {
            if (bodykit["id"].AsInt() != content[part].AsInt()) continue;
            garage.Rent(vehicle, kind, bodykit["id"].AsInt(), bodykit["lifetime"].AsDouble());
            vehicle[kind.installed] = bodykit["id"];
        }
    };
    rent("Pattern", "patterns", Garage::CAMOUFLAGES);
    rent("Decal", "decals", Garage::DECALS);
    garage.Save();
}

void Deliver(Call& call, const Value& goods) {
    for (const Value& price : goods["money"].AsList()) call.Give(price);
    if (goods["vipSeconds"].AsInt64() > 0) GiveVipTime(call, goods["vipSeconds"].AsInt64());
    if (goods["content"].Size() > 0) GiveVehicle(call, goods["content"]);
    if (goods["dailyReward"].AsInt() > 0) {
        const int daysLeft = call.Profile("GoldKit")["days"].AsInt();
        call.account.profile["GoldKit"] =
            Value::Table{{"dailyReward", goods["dailyReward"]}, {"days", daysLeft + goods["duration"].AsInt()}};
    }
}

/// What is offered once is offered no longer.
void Withdraw(Call& call, const std::string& productId) {
    CountDownSpecialOffer(call);
    if (call.Profile("LastSpecialOffer")["itemId"].AsText() == productId) WithdrawSpecialOffer(call);
    Value kits = call.Profile("Kits");
    if (!kits["Newbie"][productId].IsTable()) return;
    kits.EditTable()["Newbie"].EditTable().erase(productId);
    call.Change("Kits", kits);
}

} // namespace

bool RecordPurchase(Call& call, const std::string& transactionId, const std::string& productId,
                    const std::optional<int>& shown) {
    const auto known = call.database.Run("SELECT account, product FROM purchases WHERE id = ?", {transactionId});
    if (!known.empty()) return known[0][0].AsInt() == call.account.id && known[0][1].AsText() == productId;

    CreditPurchases(call); // a robot that he has paid for is his
    const Value product = BankProduct(call, productId);
    if (product.IsNone()) return false;
    const Value goods = GoodsOf(call, product, shown, call.now);
    // With money, a robot is a gift; who has it already still gets the money.
    const bool isSoldForRobot = product["type"].AsText() == "Kit";
    if (isSoldForRobot && call.Owns(goods["content"]["Vehicle"].AsInt())) return false;
    call.database.Run("INSERT INTO purchases (id, account, product, boughtAt, goods) VALUES (?, ?, ?, ?, ?)",
                      {transactionId, call.account.id, productId, call.now, WriteJson(goods)});
    Withdraw(call, productId);
    return true;
}

void CreditPurchases(Call& call) {
    const char* open =
        "SELECT id, product, boughtAt, goods FROM purchases WHERE account = ? AND NOT isCredited ORDER BY rowid";
    for (const Database::Row& row : call.database.Run(open, {call.account.id})) {
        Value goods = engine::ReadJson(row[3].AsText()).value;
        if (!goods.IsTable()) { // noted by an earlier version of the server
            const Value product = BankProduct(call, row[1].AsText());
            if (product.IsNone()) continue; // it waits until the catalogue has it again
            goods = GoodsOf(call, product, std::nullopt, UnixSecond(row[2]));
            Withdraw(call, row[1].AsText());
        }
        Deliver(call, goods);
        call.database.Run("UPDATE purchases SET isCredited = 1 WHERE id = ?", {row[0]});
    }
}

void RememberCards(Database& database, const ServerContent& content) {
    Database::Transaction transaction(database);
    for (const Value& product : content.options["options"]["DonateCatalog"].AsList()) {
        for (const Value& offer : {Value(), OfferOn(content, product)}) {
            database.Run("INSERT OR IGNORE INTO cardAmounts (product, amount) VALUES (?, ?)",
                         {product["id"], AmountOnCard(product, offer)});
        }
    }
    transaction.Commit();
}

void WithdrawOffersOfOwnedVehicles(Call& call) {
    CountDownSpecialOffer(call);
    const Value kits = call.Profile("Kits")["Newbie"];
    for (const auto& [id, kit] : kits.AsTable()) {
        if (call.Owns(kit["content"]["Vehicle"].AsInt())) Withdraw(call, id);
    }
}

} // namespace server
