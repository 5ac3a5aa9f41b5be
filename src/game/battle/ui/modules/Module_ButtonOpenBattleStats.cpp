/*
 * Opens the scoreboard through the battle controller, and closes it again only while it is in its
 * Quit state.
 */
#include "game/battle/ui/modules/Module_ButtonOpenBattleStats.h"

#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/StatTable.h"

namespace game {

void Module_ButtonOpenBattleStats::OnCreated() {
    InterfaceModuleBase::OnCreated();
    // After the base's step, so the button ends up hidden whatever that step did.
    Hide();
}

void Module_ButtonOpenBattleStats::OnBtnOpenStatisticksInBattle() {
    if (BattleController::HasInstance()) BattleController::Instance()->ShowStatTable();
}

void Module_ButtonOpenBattleStats::EndLook() {
    if (StatTable::OnScreen() && StatTable::State() == StatTable::TableState::Quit) StatTable::Hide();
}

} // namespace game
