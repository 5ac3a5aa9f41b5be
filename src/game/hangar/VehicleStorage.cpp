/*
 * Builds one inactive holder per catalogue vehicle and then switches them by the selection event,
 * so that a model is only wanted for the vehicle on show. Other code reaches a vehicle through the
 * static lookup, which gives null until the server's data was there to build from.
 */
#include "game/hangar/VehicleStorage.h"

#include "engine/core/App.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"

namespace game {

using namespace engine;

Ref<HangarVehicle> VehicleStorage::Find(int vehicleId) {
    if (!HasInstance()) return nullptr;
    const auto found = Instance()->hangarVehicles.find(vehicleId);
    return found == Instance()->hangarVehicles.end() ? nullptr : found->second;
}

void VehicleStorage::OnCreated() {
    if (!*GameData::ServerDataReceived) return;
    ClaimInstance();
    for (const auto& [id, info] : *GameData::vehicleInfos) {
        SceneObject& holder = HomeApp().Create(info->TemplateNameHangar(), &Object());
        // Switched off before the component is added, so that the vehicle is not enabled while its
        // Id is still 0.
        holder.SetActive(false);
        HangarVehicle& vehicle = holder.Add<HangarVehicle>();
        vehicle.Id = id;
        hangarVehicles[id] = &vehicle;
    }
    Dispatcher::Subscribe(EventId::VehicleSelected, On<&VehicleStorage::OnVehicleSelected>(this));
}

void VehicleStorage::OnDestroyed() { ReleaseInstance(); }

void VehicleStorage::OnVehicleSelected(EventId /*id*/, const EventInfo* info) {
    const int selected = As<EventInfo_I>(info).int1;
    // An id that is not in the catalogue matches no holder and so switches them all off.
    for (const auto& [id, vehicle] : hangarVehicles) vehicle->Object().SetActive(id == selected);
}

} // namespace game
