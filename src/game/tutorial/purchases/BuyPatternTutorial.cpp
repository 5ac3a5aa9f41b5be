/*
 * Shows the Buy arrow while the selected camouflage can be bought, and judges the selection anew
 * on each refresh. The verdict goes into CanBuySelectedCamouflage, which SelectPatternTutorial
 * reads to decide whether its own arrow is still needed.
 */
#include "game/tutorial/purchases/BuyPatternTutorial.h"

#include "game/data/catalogue/EntityData.h"
#include "game/shop/bodykits/PatternShop.h"

namespace game {

using namespace engine;

bool BuyPatternTutorial::IsActive() const {
    // Returns before the verdict is written, so CanBuySelectedCamouflage keeps its last value
    // while the base step is not active.
    if (!GoToPatternShopTutorial::IsActive()) return false;
    // Without a shop or a selection this is null, and the verdict becomes false.
    const auto selected = PatternShop::HasInstance() ? PatternShop::Instance()->SelectedItemData() : nullptr;
    *CanBuySelectedCamouflage =
        selected && !selected->LockCondition() && selected->VipCondition() && !selected->IsComingSoon();
    return *CanBuySelectedCamouflage;
}

void BuyPatternTutorial::OnCreated() {
    SingleStep::OnCreated();
    bus.Add(EventId::CamouflageBought, On<&BuyPatternTutorial::Refresh>(this));
    bus.Add(EventId::PatternSelected, On<&BuyPatternTutorial::Refresh>(this));
    bus.Add(EventId::CamouflageBought, On<&BuyPatternTutorial::OnCamouflageBought>(this), 2);
}

// All shops have their Buy button at the same place.
Task<> BuyPatternTutorial::InstantiateTutorialParts() { return InstantiateBuyArrow(ModuleBuyButton()); }

} // namespace game
