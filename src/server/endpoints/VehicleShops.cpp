// Vehicles, their modules, camouflages and decals.
//
// A game that missed a reply asks again for what the player has already. That succeeds, costs nothing, and brings the
// game up to date.
#include "engine/math/Numbers.h"
#include "server/Endpoints.h"
#include "server/economy/Catalogue.h"
#include "server/economy/ClockSetBack.h"
#include "server/economy/DailyTasks.h"
#include "server/economy/Garage.h"
#include "server/economy/Purchases.h"

namespace server {

using engine::Value;

namespace {

constexpr int LAST_VEHICLE_FOR_GAME_MONEY = 20; ///< the others are sold by the store

// `type` is the text that the game posts as `module`. BuyModule also stores it as `awaitedModule`
// and uses it as the key in `moduleLevels`, so a changed text no longer matches what vehicles have
// stored.
struct ModuleKeys {
    std::string_view type;
    const char* info;     ///< in the catalogue of modules
    const char* upgrades; ///< in a vehicle's entry
};

// clang-format off
constexpr ModuleKeys MODULE_KEYS[] = {
    {"Cannon",   "cannonInfo",   "cannonUpgrades"},
    {"Reloader", "reloaderInfo", "reloaderUpgrades"},
    {"Armor",    "armorInfo",    "armorUpgrades"},
    {"Engine",   "engineInfo",   "engineUpgrades"},
    {"Tracks",   "tracksInfo",   "tracksUpgrades"},
};
// clang-format on

struct BodykitShop {
    // `kind.installed` serves twice: as the name of the posted field with the id, and as the key
    // in the vehicle for what it wears.
    Garage::Bodykits kind;
    const char* catalogue;
    const char* offers;
    const char* dailyTask;
};
// The shops need static storage, since RentBodykit and InstallBodykit take them by reference as
// template arguments. Each shop thus gets plain functions of its own that fit the endpoint table.
constexpr BodykitShop CAMOUFLAGE_SHOP{Garage::CAMOUFLAGES, "patterns", "PatternOffers", "BuyCamouflage"};
constexpr BodykitShop DECAL_SHOP{Garage::DECALS, "decals", "DecalOffers", "BuyDecal"};

void TellOutcome(Call& call, const Garage& garage) {
    garage.Save();
    call.Tell({"Gold", "Silver"});
}

const Value& ModuleRules(const Call& call) { return call.Options("TanksData")["modules"][std::size_t{0}]; }

void BuyVehicle(Call& call) {
    CreditPurchases(call); // he may have just bought it in a kit
    // Made after the crediting, so that a vehicle from a kit is found below and not charged again.
    Garage garage(call);
    const std::int64_t id = call.Number("tankId");
    if (!garage.Find(id)) {
        // Id 20 can still be bought here, 21 is refused. The check lies inside the branch, so a
        // player who owns 21 already gets his reply.
        if (id > LAST_VEHICLE_FOR_GAME_MONEY) return call.Fail(ServerError::InvalidParameters);
        CatalogueEntry entry(call, "tanks", id, "TankOffers");
        entry.vipLiftsLevelLock = true;
        if (!entry.Buy()) return;
        garage.Add(entry["id"].AsInt());
    }
    TellOutcome(call, garage);
    // Gets the call and not the garage, so it has to follow the save in TellOutcome to see the new
    // vehicle.
    WithdrawOffersOfOwnedVehicles(call);
}

void InstallVehicle(Call& call) {
    Garage garage(call);
    const CatalogueEntry entry(call, "tanks", call.Number("tankId"));
    if (!entry || !garage.Find(entry["id"].AsInt())) return call.Fail(ServerError::InvalidParameters);
    call.Change("CurrentTank", entry["id"]);
    garage.Save();
}

// Takes silver for the next level and notes which module is awaited and when it is ready. The
// level itself is not raised here.
void BuyModule(Call& call) {
    Garage garage(call);
    Value::Table* vehicle = garage.Find(call.Number("tankId"));
    const std::string type = call.Field("module");
    const ModuleKeys* keys = std::ranges::find(MODULE_KEYS, type, &ModuleKeys::type);
    if (!vehicle || keys == std::end(MODULE_KEYS)) return call.Fail(ServerError::InvalidParameters);
    // The same order again while the module is on its way: no second payment and no new waiting
    // time.
    if ((*vehicle)["awaitedModule"].AsText() == type) return TellOutcome(call, garage);

    const int level = std::as_const((*vehicle)["moduleLevels"])[type].AsInt();
    // With a stored level of 3, a posted 3 means that the order has been carried out, and a posted
    // 4 is a new one. Without the field the request counts as new.
    const bool hasArrivedUnseen = call.form.Find("level") && call.Number("level") <= level;
    if (hasArrivedUnseen) return TellOutcome(call, garage);
    // The page also shows what the robot gains.
    if (!call.AreTerms({call.Options("TanksData")["modules"], call.Options("TanksData")["tanks"]})) return;
    const CatalogueEntry entry(call, "tanks", call.Number("tankId"));
    // A vehicle waits for one module at a time. `level` is also the index of the next upgrade:
    // with 5 upgrades, levels 0 to 4 can be raised and 5 is refused.
    if (garage.SecondsToDelivery(*vehicle) > 0 || level >= std::ssize(entry[keys->upgrades].AsList()))
        return call.Fail(ServerError::InvalidParameters);

    const Value& info = ModuleRules(call)[keys->info]; // the game shows `ModuleData::GetPriceForLevel`
    // Multiplied as `float` and cut, not rounded, to agree with the price shown: 150 at a ratio of
    // 1.25 gives 187.5 and costs 187.
    const int price = engine::Truncate(static_cast<float>(RealNumber(StepOf(info["prices"], level))) *
                                       static_cast<float>(RealNumber(info["priceRatio"])));
    if (!call.Pay(Silver(price))) return;
    // Minutes in the catalogue become whole seconds in the vehicle, rounded up: 0.76 minutes are
    // 45.6 seconds and take 46.
    const double minutes = RealNumber(StepOf(ModuleRules(call)["inventionTime"], level));
    AdvanceDailyTask(call, "BuyModule");
    (*vehicle)["awaitedModule"] = type;
    (*vehicle)["moduleReadyTime"] = GameClock(call.now) + engine::Ceil(minutes * 60);
    TellOutcome(call, garage);
}

/// In gold, at the rate of the shortest delivery that takes so long. The game shows the same:
/// `GameData::GetQuickDeliveryPrice`.
int QuickDeliveryPrice(const Call& call, std::int64_t seconds) {
    const float minutes = static_cast<float>(seconds) / 60;
    const Value::List& times = ModuleRules(call)["inventionTime"].AsList();
    const Value::List& prices = ModuleRules(call)["speedupPrices"].AsList();
    // A step counts if it has both a time and a price. Without any, the loop is skipped and the
    // price is 0.
    const std::size_t count = std::min(times.size(), prices.size());
    for (std::size_t i = 0; i < count; ++i) {
        const auto price = static_cast<float>(RealNumber(prices[i])), time = static_cast<float>(RealNumber(times[i]));
        // With times 10, 60, 240 and prices 5, 15, 40, a wait of 30 minutes passes the first step
        // and ends at the second: 15 / 60 * 30 = 7.5, so 8 gold. The last step serves however long
        // the wait is, and rounds to the nearest instead of up.
        const float gold = engine::Ratio(price, time) * minutes;
        if (i + 1 == count) return engine::Nearest(gold);
        if (minutes <= time) return std::max(engine::Ceil(gold), 1);
    }
    return 0;
}

void DeliverModuleAtOnce(Call& call) {
    ForgetTheFuture(call);
    Garage garage(call);
    Value::Table* vehicle = garage.Find(call.Number("tankId"));
    if (!vehicle) return call.Fail(ServerError::InvalidParameters);
    if (const std::int64_t seconds = garage.SecondsToDelivery(*vehicle); seconds > 0) {
        // The price changes in steps as the time runs down, and the game's clock may still be before one.
        const auto [low, high] = std::minmax(
            {QuickDeliveryPrice(call, seconds), QuickDeliveryPrice(call, seconds + Garage::CLOCK_TOLERANCE)});
        // The amount that the game showed is accepted within the two prices: between 7 and 8, a
        // shown 8 is paid as 8 and a shown 3 as 7.
        const int price = std::clamp(call.ShownAmount(low), low, high);
        if (!call.Pay(Gold(price))) return;
        Garage::DeliverModule(*vehicle);
    }
    TellOutcome(call, garage);
}

/// It is installed at once.
template <const BodykitShop& SHOP>
void RentBodykit(Call& call) {
    Garage garage(call);
    Value::Table* vehicle = garage.Find(call.Number("tankId"));
    CatalogueEntry entry(call, SHOP.catalogue, call.Number(SHOP.kind.installed), SHOP.offers);
    if (!vehicle) return call.Fail(ServerError::InvalidParameters);
    const int id = entry["id"].AsInt();
    // What is still rented skips the payment and is just put on. An id that the catalogue lacks
    // takes the paying branch, where Buy decides.
    if (!entry || !Garage::Rents(*vehicle, SHOP.kind, id)) {
        const int group = CatalogueEntry(call, "tanks", call.Number("tankId"))["tankGroup"].AsInt();
        // Groups count from 1 and the list from 0: a vehicle of group 3 pays the price at index 2.
        if (!entry.Buy(StepOf(entry["pricesToGroups"], group - 1))) return;
        garage.Rent(*vehicle, SHOP.kind, id, entry["lifetime"].AsDouble());
        AdvanceDailyTask(call, SHOP.dailyTask);
    }
    (*vehicle)[SHOP.kind.installed] = id;
    TellOutcome(call, garage);
}

template <const BodykitShop& SHOP>
void InstallBodykit(Call& call) {
    Garage garage(call);
    Value::Table* vehicle = garage.Find(call.Number("tankId"));
    const int id = CatalogueEntry(call, SHOP.catalogue, call.Number(SHOP.kind.installed))["id"].AsInt();
    // Putting on is free, but the rent must still run.
    if (!vehicle || !Garage::Rents(*vehicle, SHOP.kind, id)) return call.Fail(ServerError::InvalidParameters);
    (*vehicle)[SHOP.kind.installed] = id;
    garage.Save();
}

} // namespace

std::vector<Endpoint> VehicleShopEndpoints() {
    return {
        {"/shop/buyTank", {"tankId"}, BuyVehicle},
        {"/shop/installTank", {"tankId"}, InstallVehicle},
        {"/shop/buyModule", {"tankId", "module"}, BuyModule},
        {"/shop/deliverModule", {"tankId"}, DeliverModuleAtOnce},
        {"/shop/buyCamouflage", {"tankId", "camouflageId"}, RentBodykit<CAMOUFLAGE_SHOP>},
        {"/shop/installCamouflage", {"tankId", "camouflageId"}, InstallBodykit<CAMOUFLAGE_SHOP>},
        {"/shop/buyDecal", {"tankId", "decalId"}, RentBodykit<DECAL_SHOP>},
        {"/shop/installDecal", {"tankId", "decalId"}, InstallBodykit<DECAL_SHOP>},
    };
}

} // namespace server
