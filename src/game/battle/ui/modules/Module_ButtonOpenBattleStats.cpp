#include "game/battle/ui/modules/Module_ButtonOpenBattleStats.h"

#include "game/battle/flow/BattleController.h"

namespace game {

void Module_ButtonOpenBattleStats::OnCreated() {
    InterfaceModuleBase::OnCreated();
    Hide();
}

void Module_ButtonOpenBattleStats::OnBtnOpenStatisticksInBattle() {
    if (BattleController::HasInstance()) BattleController::Instance()->ShowStatTable();
}

} // namespace game
