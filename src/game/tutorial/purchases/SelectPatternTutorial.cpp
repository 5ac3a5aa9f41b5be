#include "game/tutorial/purchases/SelectPatternTutorial.h"

#include "game/shop/bodykits/PatternShop.h"

namespace game {

using namespace engine;

bool SelectPatternTutorial::IsActive() const {
    return IsCamouflageDue() && !IsNeededPatternSelected() && !*CanBuySelectedCamouflage;
}

void SelectPatternTutorial::OnCreated() {
    SingleStep::OnCreated();
    // After `BuyPatternTutorial`, which is made later but has to judge the selection first.
    bus.Add(EventId::PatternSelected, On<&SelectPatternTutorial::OnShopItemSelected>(this), 4);
    bus.Add(EventId::PatternShopFilled, On<&SelectPatternTutorial::OnPatternShopFilled>(this));
}

void SelectPatternTutorial::OnShopItemSelected(EventId /*id*/, const EventInfo* info) {
    selectedPatternCellId = As<EventInfo_I>(info).int1;
    Refresh();
}

void SelectPatternTutorial::OnPatternShopFilled() {
    HasEnoughMoneyToBuyCamouflage(); // the shop is filled before any step has asked for the recommendation
    StartTask(TryInstantiateArrow(PatternShop::CellOf(*NeededPatternCellId)));
    Refresh();
}

} // namespace game
