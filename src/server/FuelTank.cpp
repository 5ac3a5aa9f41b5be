/*
 * Sets the size of a player's tank, takes over the fuel of a save and sells a full tank for gold.
 * The sale and the save are tied by a mark in the profile, the gold left after paying: `BuyFull`
 * leaves it, and the next `TakeOver` erases it. Until then a game that missed the reply can be
 * told its gold and fuel again.
 */
#include "server/FuelTank.h"

#include "server/DailyTasks.h"

namespace server {

using engine::Value;

namespace {

// The game shows the same numbers.
constexpr int USUAL_TANK = 10;
constexpr int LARGE_TANK = 12;
constexpr const char* VEHICLE_WITH_LARGE_TANK = "6";
constexpr int GOLD_FOR_FULL_TANK = 3;

/// What was left after paying; kept from a refill until the next save.
constexpr const char* GOLD_AFTER_REFILL = "GoldAfterRefill";

/// For a game that never heard of what it paid for.
void TellRefillAgain(Call& call) {
    for (const char* key : {"Gold", "Fuel"}) call.Change(key, call.Profile(key));
}

} // namespace

void FuelTank::FitSize(Call& call) {
    const int size = call.IsVip() || call.Profile("Tanks")[VEHICLE_WITH_LARGE_TANK].IsTable() ? LARGE_TANK : USUAL_TANK;
    if (call.Profile("MaxFuel").AsInt() != size) call.Change("MaxFuel", size);
}

void FuelTank::TakeOver(Call& call, const Value& saved) {
    Value::Table& profile = call.account.profile;
    const Value goldAfterRefill = call.Profile(GOLD_AFTER_REFILL);
    // With 50 gold before and 47 after, a save that still says 50 missed the refill, so its fuel
    // isn't taken over.
    if (profile.erase(GOLD_AFTER_REFILL) > 0 && saved["Gold"].AsInt() > goldAfterRefill.AsInt()) {
        TellRefillAgain(call);
    } else if (saved["Fuel"].IsNumber()) {
        profile["Fuel"] = std::clamp(saved["Fuel"].AsDouble(), 0.0, call.Profile("MaxFuel").AsDouble());
        profile["LastVisit"] = GameClock(call.now);
    }
}

void FuelTank::BuyFull(Call& call) {
    // First, so that a tank that has just grown from 10 to 12 can be filled.
    FitSize(call);
    const double size = call.Profile("MaxFuel").AsDouble();
    if (call.Profile("Fuel").AsDouble() >= size) {
        // Full with the mark still there means a repeated purchase, which isn't paid again.
        const bool isPaid = call.Profile(GOLD_AFTER_REFILL).IsNumber();
        return isPaid ? TellRefillAgain(call) : call.Fail(ServerError::InvalidParameters);
    }
    if (!call.Pay(Value::Table{{"currency", "gold"}, {"value", GOLD_FOR_FULL_TANK}})) {
        return call.Fail(ServerError::NotEnoughMoney);
    }
    call.Change("Fuel", size);
    AdvanceDailyTask(call, "BuyFuel");
    call.account.profile[GOLD_AFTER_REFILL] = call.Profile("Gold").AsInt();
}

} // namespace server
