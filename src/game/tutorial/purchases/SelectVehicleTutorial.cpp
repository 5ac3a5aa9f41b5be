#include "game/tutorial/purchases/SelectVehicleTutorial.h"

#include "game/shop/vehicles/VehicleShop.h"

namespace game {

using namespace engine;

void SelectVehicleTutorial::OnCreated() {
    SingleStep::OnCreated();
    bus.Add(EventId::VehicleShopFilled, On<&SelectVehicleTutorial::OnVehicleShopFilled>(this));
}

void SelectVehicleTutorial::OnVehicleShopFilled() {
    CheckMoney(); // the shop is filled before any step is set up
    StartTask(TryInstantiateArrow(VehicleShop::CellOf(*NeededShopVehicleCellId)));
    Refresh();
}

} // namespace game
