/*
 * Keeps the numbers of the vehicles still due for double experience in the profile's
 * "DoubleExpTanks". Renew replaces the list with all owned vehicles, IsDue looks one up and UseUp
 * strikes it out; a vehicle gained later waits for the next Renew.
 */
#include "server/economy/DoubleExperience.h"

namespace server {

using engine::Value;

void DoubleExperience::Renew(Call& call) {
    Value::List vehicles;
    for (const auto& [id, vehicle] : call.Profile("Tanks").AsTable()) vehicles.push_back(vehicle["tankId"]);
    call.Change("DoubleExpTanks", vehicles);
}

bool DoubleExperience::IsDue(const Call& call, int vehicle) {
    return std::ranges::any_of(call.Profile("DoubleExpTanks").AsList(),
                               [&](const Value& id) { return id.AsInt() == vehicle; });
}

void DoubleExperience::UseUp(Call& call, int vehicle) {
    Value::List left = call.Profile("DoubleExpTanks").AsList();
    std::erase_if(left, [&](const Value& id) { return id.AsInt() == vehicle; });
    call.Change("DoubleExpTanks", left);
}

} // namespace server
