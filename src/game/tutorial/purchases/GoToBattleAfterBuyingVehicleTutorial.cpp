/*
 * Refreshes the step and sets its flag when a vehicle is bought, and closes the tutorial when the
 * player goes to battle, with or without a purchase.
 */
#include "game/tutorial/purchases/GoToBattleAfterBuyingVehicleTutorial.h"

namespace game {

using namespace engine;

void GoToBattleAfterBuyingVehicleTutorial::OnCreated() {
    SingleStep::OnCreated();
    bus.Add(EventId::WentToBattle, On<&GoToBattleAfterBuyingVehicleTutorial::CloseTutorial>(this));
    bus.Add(EventId::VehicleBought, On<&GoToBattleAfterBuyingVehicleTutorial::OnVehicleBought>(this));
}

void GoToBattleAfterBuyingVehicleTutorial::OnVehicleBought() {
    Refresh();
    JustBoughtVehicle = true;
}

} // namespace game
