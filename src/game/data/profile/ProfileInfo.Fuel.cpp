/*
 * Keeps the fuel between zero and the tank's size, and the tank's size within fixed bounds. Each
 * setter stores its value before it sends its event.
 */
#include "game/data/profile/ProfileInfo.h"
#include "engine/math/Numbers.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "rules/Fuel.h"

namespace game {

using namespace engine;

namespace {
constexpr int MAX_FUEL_LIMIT = 20;
} // namespace

// Too much is cut to the tank's size, and a negative value becomes 0. Listeners get a whole
// number, while the fraction stays in `fuel`.
void ProfileInfo::SetFuel(double value) {
    // NaN would pass through `std::clamp` and stay in the fuel.
    if (std::isnan(value)) return;
    *fuel = std::clamp(static_cast<float>(value), 0.f, static_cast<float>(*maxFuel));
    Dispatcher::Send(EventId::FuelUpdated, EventInfo_I(Truncate(*fuel)));
}

void ProfileInfo::FitTankSize() {
    const bool isLarge = IsPlayerVIP() || vehicleUpgrades->contains(rules::EXTRA_FUEL_VEHICLE_ID);
    SetMaxFuel(isLarge ? rules::MAX_GAME_FUEL_AMOUNT : rules::STANDART_FUEL_CAN_AMOUNT);
}

// A smaller tank spills: 12 units in a tank cut to 10 leave 10. A larger one isn't filled. A size
// of 0 becomes 1, and 25 becomes 20.
void ProfileInfo::SetMaxFuel(int value) {
    *maxFuel = std::clamp(value, 1, MAX_FUEL_LIMIT);
    *fuel = std::clamp(*fuel, 0.0, static_cast<double>(*maxFuel));
    Dispatcher::Send(EventId::MaxFuelUpdated, EventInfo_I(*maxFuel));
}

} // namespace game
