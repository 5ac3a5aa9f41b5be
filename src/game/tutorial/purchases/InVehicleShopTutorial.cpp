/*
 * Keeps track of what happens on the vehicle page: a purchase, an installation and the selected
 * cell. The derived steps judge by these fields whether they are active.
 */
#include "game/tutorial/purchases/InVehicleShopTutorial.h"

namespace game {

using namespace engine;

void InVehicleShopTutorial::OnCreated() {
    GoToVehicleShopTutorial::OnCreated();
    bus.Add(EventId::VehicleBought, On<&InVehicleShopTutorial::OnVehicleBought>(this));
    bus.Add(EventId::VehicleInstalled, On<&InVehicleShopTutorial::OnVehicleInstall>(this));
    bus.Add(EventId::VehicleSelected, On<&InVehicleShopTutorial::OnShopItemSelected>(this));
    for (const EventId id : {EventId::VehicleBought, EventId::VehicleInstalled, EventId::VehicleSelected}) {
        // The order 4 places the refresh after the handlers above, so that it sees the flags and
        // the selection they have just stored.
        bus.Add(id, On<&InVehicleShopTutorial::Refresh>(this), 4);
    }
}

void InVehicleShopTutorial::OnShopItemSelected(EventId /*id*/, const EventInfo* info) {
    // The event has to carry an EventInfo_I; its number is compared with the recommended vehicle's
    // id in IsNeededVehicleSelected.
    selectedVehicleCellId = As<EventInfo_I>(info).int1;
}

} // namespace game
