/*
 * Listens for the purchase of a camouflage, on which it refreshes the step and records that the
 * purchase happened while the step existed.
 */
#include "game/tutorial/purchases/GoToBattleAfterBuyingCamoTutorial.h"

namespace game {

using namespace engine;

void GoToBattleAfterBuyingCamoTutorial::OnCreated() {
    SingleStep::OnCreated();
    bus.Add(EventId::CamouflageBought, On<&GoToBattleAfterBuyingCamoTutorial::OnCamouflageBought>(this));
}

void GoToBattleAfterBuyingCamoTutorial::OnCamouflageBought() {
    Refresh();
    JustBoughtCamouflage = true;
}

} // namespace game
