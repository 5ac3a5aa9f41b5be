/*
 * Puts the Buy arrow at the button of the vehicle shop's buying box.
 */
#include "game/tutorial/purchases/BuyVehicleTutorial.h"

#include "game/shop/actionboxes/ActionBoxModule.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"

namespace game {

using namespace engine;

Task<> BuyVehicleTutorial::InstantiateTutorialParts() {
    const ActionBoxModule* boxes = ActionBoxModule::Instance();
    // Any link of this chain may be null; the null button then passed on makes InstantiateBuyArrow
    // end without an arrow.
    const bool hasButton = boxes && boxes->BuyingBox() && boxes->BuyingBox()->BtnBuy();
    return InstantiateBuyArrow(hasButton ? &boxes->BuyingBox()->BtnBuy()->Object() : nullptr);
}

} // namespace game
