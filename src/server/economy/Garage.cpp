/*
 * Works on a copy of the profile's "Tanks", whose keys are the vehicles' numbers as text. The
 * constructor delivers modules and ends rents in each record before anyone can look at it; Find
 * and Add then use that copy, and the profile keeps its old state until one of the saving methods
 * is called.
 */
#include "server/economy/Garage.h"

#include <algorithm>

#include "server/economy/Catalogue.h"

namespace server {

using engine::Value;

Garage::Garage(Call& call) : call(call), vehicles(call.Profile("Tanks").AsTable()) {
    for (auto& [id, record] : vehicles) {
        Value::Table& vehicle = record.EditTable();
        DeliverWhatIsDue(vehicle);
        EndRents(vehicle, CAMOUFLAGES);
        EndRents(vehicle, DECALS);
    }
}

Value::Table* Garage::Find(std::int64_t id) {
    const auto found = vehicles.find(std::to_string(id));
    // Points into this Garage's own copy: it must not outlive the Garage, and changes made through
    // it are lost without a save.
    return found == vehicles.end() ? nullptr : &found->second.EditTable();
}

void Garage::Add(int id) {
    if (Find(id)) return;
    vehicles[std::to_string(id)] = Value::Table{
        {"tankId", id},
        {"awaitedModule", "None"},
        {"moduleReadyTime", 0},
        {CAMOUFLAGES.installed, 0},
        {DECALS.installed, 0},
        {"battlesCount", 0},
        {CAMOUFLAGES.owned, Value::List()},
        {DECALS.owned, Value::List()},
        {"moduleLevels", Value::Table{{"Reloader", 0}, {"Armor", 0}, {"Cannon", 0}, {"Engine", 0}, {"Tracks", 0}}},
    };
}

void InstallKnownVehicle(Call& call) {
    const auto isKnown = [&](int id) { return static_cast<bool>(CatalogueEntry(call, "tanks", id)); };
    if (isKnown(call.Profile("CurrentTank").AsInt())) return;
    const Value::Table& owned = call.Profile("Tanks").AsTable();
    const auto other =
        std::ranges::find_if(owned, [&](const auto& vehicle) { return isKnown(vehicle.second["tankId"].AsInt()); });
    // Add below changes nothing for a vehicle that is owned already; it matters for the new
    // player's one, which may not be.
    const int id = (other == owned.end() ? call.content.newProfile["CurrentTank"] : other->second["tankId"]).AsInt();
    Garage garage(call);
    garage.Add(id);
    garage.Save();
    call.Change("CurrentTank", id);
}

} // namespace server
