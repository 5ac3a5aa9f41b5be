#include "server/economy/FuelTank.h"

#include "rules/Fuel.h"
#include "server/economy/DailyTasks.h"

namespace server {

using engine::Value;

namespace {

double RefillIn(const Call& call, double seconds) {
    const double forOne = RealNumber(call.Options("HangarController")["refuellingTime"]);
    return forOne > 0 && seconds > 0 ? seconds / forOne : 0;
}

/// By which the game's count may be ahead.
double FuelTolerance(const Call& call) { return RefillIn(call, 30); }

/// "Fuel" is what there was at "LastVisit". The game refills its tank by `HangarController::RefuelByTime`.
double FuelNow(const Call& call) {
    const double refill = RefillIn(call, ToClock(call.now) - ClockSecond(call.Profile("LastVisit")));
    return std::min(call.Profile("Fuel").AsDouble() + refill, call.Profile("MaxFuel").AsDouble());
}

void SetFuel(Call& call, double fuel) {
    call.Change("Fuel", std::clamp(fuel, 0.0, call.Profile("MaxFuel").AsDouble()));
    call.Change("LastVisit", ToClock(call.now));
}

/// Only the game knows whether the map was chosen or drawn by lot, which has a price of
/// its own.
int PriceOfBattle(const Call& call, const Value& start) {
    constexpr int RANDOM_MAP = 1000;
    const auto priceOf = [&](int map, int otherwise) {
        const Value::List& maps = call.Options("Maps").AsList();
        const auto found = std::ranges::find(maps, map, [](const Value& one) { return one["mapId"].AsInt(); });
        return found == maps.end() ? otherwise : WholeNumber((*found)["fuelRequired"]);
    };
    const int chosen = priceOf(start["mapId"].AsInt(), 1), drawn = priceOf(RANDOM_MAP, chosen);
    return std::clamp(start["fuel"].AsInt(), std::min(chosen, drawn), std::max(chosen, drawn));
}

} // namespace

void FuelTank::FitSize(Call& call) {
    const bool isLarge = call.IsVip() || call.Owns(rules::EXTRA_FUEL_VEHICLE_ID);
    const int size = isLarge ? rules::MAX_GAME_FUEL_AMOUNT : rules::STANDART_FUEL_CAN_AMOUNT;
    if (call.Profile("MaxFuel").AsInt() == size) return;
    const double fuel = FuelNow(call); // the time until now has filled only the former tank
    call.Change("MaxFuel", size);
    SetFuel(call, fuel);
}

void FuelTank::Correct(Call& call, const Value& saved) {
    const double shown = std::min(saved["Fuel"].AsDouble(), call.Profile("MaxFuel").AsDouble());
    if (shown > FuelNow(call) + FuelTolerance(call)) SetFuel(call, FuelNow(call));
}

void FuelTank::Add(Call& call, double amount) {
    if (amount > 0) SetFuel(call, FuelNow(call) + amount);
}

std::optional<int> FuelTank::BurnForBattle(Call& call, const Value& start) {
    const int price = PriceOfBattle(call, start);
    if (FuelNow(call) + FuelTolerance(call) < price) return std::nullopt;
    SetFuel(call, FuelNow(call) - price);
    return price;
}

void FuelTank::BuyFull(Call& call) {
    FitSize(call);
    const double size = call.Profile("MaxFuel").AsDouble();
    if (FuelNow(call) < size) {
        if (!call.Pay(Gold(rules::GOLD_FOR_FULL_FUEL_TANK))) return;
        AdvanceDailyTask(call, "BuyFuel");
    }
    SetFuel(call, size);
}

} // namespace server
