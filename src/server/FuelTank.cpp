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

constexpr const char* WAS_REFILLED = "WasRefilledSinceSave";

} // namespace

void FuelTank::FitSize(Call& call) {
    const int size = call.IsVip() || call.Profile("Tanks")[VEHICLE_WITH_LARGE_TANK].IsTable() ? LARGE_TANK : USUAL_TANK;
    if (call.Profile("MaxFuel").AsInt() != size) call.Change("MaxFuel", size);
}

void FuelTank::TakeOver(Call& call, const Value& saved) {
    Value::Table& profile = call.account.profile;
    if (profile.erase(WAS_REFILLED) > 0 && saved["Gold"].AsInt() > call.Profile("Gold").AsInt()) {
        // The game never heard of what it paid for.
        for (const char* key : {"Gold", "Fuel"}) call.Change(key, call.Profile(key));
    } else if (saved["Fuel"].IsNumber()) {
        profile["Fuel"] = std::clamp(saved["Fuel"].AsDouble(), 0.0, call.Profile("MaxFuel").AsDouble());
        profile["LastVisit"] = GameClock(call.now);
    }
}

void FuelTank::BuyFull(Call& call) {
    FitSize(call);
    const double size = call.Profile("MaxFuel").AsDouble();
    if (call.Profile("Fuel").AsDouble() >= size) return call.Fail(ServerError::InvalidParameters);
    if (!call.Pay(Value::Table{{"currency", "gold"}, {"value", GOLD_FOR_FULL_TANK}})) {
        return call.Fail(ServerError::NotEnoughMoney);
    }
    call.Change("Fuel", size);
    AdvanceDailyTask(call, "BuyFuel");
    call.account.profile[WAS_REFILLED] = true;
}

} // namespace server
