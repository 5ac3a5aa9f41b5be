/*
 * Adds to the engine's types the steps that stand in the hangar's scene: those for buying a
 * vehicle, and the selection of a camouflage, which the chain does not make.
 */
#include "engine/content/Describe.h"
#include "game/tutorial/purchases/BuyVehicleTutorial.h"
#include "game/tutorial/purchases/GoToBattleAfterBuyingVehicleTutorial.h"
#include "game/tutorial/purchases/GoToVehicleShopTutorial.h"
#include "game/tutorial/purchases/SelectPatternTutorial.h"
#include "game/tutorial/purchases/SelectVehicleTutorial.h"

namespace game {

void RegisterPurchaseTutorials(engine::Types& types) {
    types.Add<SelectPatternTutorial, GoToVehicleShopTutorial, SelectVehicleTutorial, BuyVehicleTutorial,
              GoToBattleAfterBuyingVehicleTutorial>();
}

} // namespace game
