#include "game/tutorial/purchases/SelectVehicleTutorial.h"

#include "game/shop/vehicles/VehicleShop.h"

namespace game {

using namespace engine;

void SelectVehicleTutorial::OnCreated() {
    SingleStep::OnCreated();
    for (const EventId id : {EventId::VehicleShopFilled, EventId::ProfileInfoLoadedFromServer}) {
        bus.Add(id, On<&SelectVehicleTutorial::PlaceArrow>(this));
    }
    bus.Add(EventId::PageChanged, On<&SelectVehicleTutorial::BringIntoView>(this), 4);
}

/// The cells may be new, and he may be able to pay for another vehicle.
void SelectVehicleTutorial::PlaceArrow() {
    CheckMoney();
    const Ref<ShopItemCell> cell = VehicleShop::CellOf(*NeededShopVehicleCellId);
    if (std::exchange(recommended, cell) == cell) return;
    StartTask(TryInstantiateArrow(cell));
    Refresh();
}

void SelectVehicleTutorial::BringIntoView() {
    if (IsActive()) VehicleShop::Instance()->RewindTo(recommended.Get());
}

} // namespace game
