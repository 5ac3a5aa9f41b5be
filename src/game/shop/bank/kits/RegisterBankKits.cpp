/*
 * Makes the kits' tab, cards and pages known to the engine in one call; of the pages only the
 * three concrete ones are listed, not their common base NewbieKitInfoPage.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/shop/bank/kits/KitBehaviour.h"
#include "game/shop/bank/kits/KitsBankTab.h"
#include "game/shop/bank/kits/NewbieKitInfoPage.h"
#include "game/ui/indicators/WaitingIndicatorBase.h"

namespace game {

void RegisterBankKits(engine::Types& types) {
    types.Add<KitsBankTab, BankKits::KitBehaviour, BankKits::GoldKitBehaviour, BankKits::VehicleKitBehaviour,
              NewbieGoldKitInfoPage, NewbieVehicleKitInfoPage, NewbieVIPKitInfoPage>();
}

} // namespace game
