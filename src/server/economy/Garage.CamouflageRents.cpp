// Camouflages and decals are rented each for one vehicle, which wears one of either kind, and for a time, which runs
// while they are worn or not.
#include "server/economy/Garage.h"

#include <algorithm>

namespace server {

using engine::Value;

namespace {

int RentId(const Value& rent) { return rent["id"].AsInt(); }

} // namespace

bool Garage::Rents(Value::Table& vehicle, Bodykits kind, int id) {
    return std::ranges::count(vehicle[kind.owned].AsList(), id, RentId) > 0;
}

bool Garage::Wear(Value::Table& vehicle, Bodykits kind, int id) {
    if (!Rents(vehicle, kind, id)) return false;
    vehicle[kind.installed] = id;
    return true;
}

/// The game reads the end by `PurchasedPattern`.
void Garage::Rent(Value::Table& vehicle, Bodykits kind, int id, double hours) const {
    Value::List& rents = vehicle[kind.owned].EditList();
    auto rent = std::ranges::find(rents, id, RentId);
    if (rent == rents.end()) {
        rent = rents.insert(rent, Value::Table{{"id", id}, {"lifetime", hours}, {"deathTime", GameClock(call.now)}});
    }
    Value& end = rent->EditTable()["deathTime"];
    end = end.AsDouble() + hours * 60 * 60;
}

void Garage::EndRents(Value::Table& vehicle, Bodykits kind) {
    const auto isOver = [&](const Value& rent) {
        return rent["deathTime"].AsDouble() <= static_cast<double>(GameClock(call.now));
    };
    if (std::erase_if(vehicle[kind.owned].EditList(), isOver) == 0) return;
    hasMovedOn = true;
    if (!Rents(vehicle, kind, vehicle[kind.installed].AsInt())) vehicle[kind.installed] = 0;
}

} // namespace server
