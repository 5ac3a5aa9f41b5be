// The shop of modules: their prices, how long they take, when they arrive, and what it costs to have them at once
// (for a video: VideoRewards.cpp).
//
// A game that missed a reply asks again for what the player has already. That succeeds, costs nothing, and brings the
// game up to date.
#include <algorithm>

#include "engine/math/Numbers.h"
#include "rules/ModulePriceFormulas.h"
#include "server/Endpoints.h"
#include "server/economy/Catalogue.h"
#include "server/economy/ClockSetBack.h"
#include "server/economy/DailyTasks.h"
#include "server/economy/Garage.h"

namespace server {

using engine::Value;

// --- Arrival

/// With the first request after the module's time, whether the game ran meanwhile or not.
void Garage::DeliverWhatIsDue(Value::Table& vehicle) {
    const std::string& awaited = vehicle["awaitedModule"].AsText();
    if (awaited.empty() || awaited == "None" || SecondsToDelivery(vehicle) > CLOCK_TOLERANCE) return;
    DeliverModule(vehicle);
    hasMovedOn = true;
}

std::int64_t Garage::SecondsToDelivery(Value::Table& vehicle) const {
    return std::max<std::int64_t>(
        engine::Ceil<std::int64_t>(ClockSecond(vehicle["moduleReadyTime"]) - ToClock(call.now)), 0);
}

void Garage::DeliverModule(Value::Table& vehicle) {
    const std::string module = vehicle["awaitedModule"].AsText();
    Value& level = vehicle["moduleLevels"].EditTable()[module];
    level = level.AsInt() + 1;
    vehicle["awaitedModule"] = "None";
    vehicle["moduleReadyTime"] = 0;
}

// --- Shop

namespace {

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

const Value& ModuleRules(const Call& call) { return call.Options("TanksData")["modules"][std::size_t{0}]; }

void BuyModule(Call& call) {
    Garage garage(call);
    Value::Table* vehicle = garage.Find(call.Number("tankId"));
    const std::string type = call.Field("module");
    const ModuleKeys* keys = std::ranges::find(MODULE_KEYS, type, &ModuleKeys::type);
    if (!vehicle || keys == std::end(MODULE_KEYS)) return call.Fail(ServerError::InvalidParameters);
    if ((*vehicle)["awaitedModule"].AsText() == type) return garage.SaveWithMoney();

    const int level = std::as_const((*vehicle)["moduleLevels"])[type].AsInt();
    const bool hasArrivedUnseen = call.form.Find("level") && call.Number("level") <= level;
    if (hasArrivedUnseen) return garage.SaveWithMoney();
    // The page also shows what the robot gains.
    if (!call.AreTerms({call.Options("TanksData")["modules"], call.Options("TanksData")["tanks"]})) return;
    const CatalogueEntry entry(call, "tanks", call.Number("tankId"));
    if (garage.SecondsToDelivery(*vehicle) > 0 || level >= std::ssize(entry[keys->upgrades].AsList()))
        return call.Fail(ServerError::InvalidParameters);

    const Value& info = ModuleRules(call)[keys->info];
    const int price = rules::ModulePrice(static_cast<float>(RealNumber(StepOf(info["prices"], level))),
                                         static_cast<float>(RealNumber(info["priceRatio"])));
    if (!call.Pay(Silver(price))) return;
    const double minutes = RealNumber(StepOf(ModuleRules(call)["inventionTime"], level));
    AdvanceDailyTask(call, "BuyModule");
    (*vehicle)["awaitedModule"] = type;
    (*vehicle)["moduleReadyTime"] = ToClock(call.now) + engine::Ceil(minutes * 60);
    garage.SaveWithMoney();
}

int QuickDeliveryPrice(const Call& call, std::int64_t seconds) {
    const auto numbers = [&](const char* list) {
        std::vector<float> all;
        for (const Value& one : ModuleRules(call)[list].AsList()) all.push_back(static_cast<float>(RealNumber(one)));
        return all;
    };
    return rules::QuickDeliveryPrice(numbers("inventionTime"), numbers("speedupPrices"),
                                     static_cast<float>(seconds) / 60);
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
        const int price = std::clamp(call.ShownAmount(low), low, high);
        if (!call.Pay(Gold(price))) return;
        Garage::DeliverModule(*vehicle);
    }
    garage.SaveWithMoney();
}

} // namespace

std::vector<Endpoint> ModulePurchaseEndpoints() {
    return {
        {"/shop/buyModule", {"tankId", "module"}, BuyModule},
        {"/shop/deliverModule", {"tankId"}, DeliverModuleAtOnce},
    };
}

} // namespace server
