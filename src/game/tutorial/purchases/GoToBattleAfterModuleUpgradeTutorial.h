#pragma once
#include "game/tutorial/purchases/BuyModuleUpgradeTutorial.h"

namespace game {

/// Points at the battle button once the first module has arrived.
class GoToBattleAfterModuleUpgradeTutorial
    : public SingleStep<GoToBattleAfterModuleUpgradeTutorial, GoToModuleShopTutorial> {
public:
    bool IsActive() const override { return IsJustCompleted() && HasUpgradedModule(); }

protected:
    bool DidThisBefore() const override { return !BuyModuleUpgradeTutorial::JustReceivedModule() && IsActive(); }
    engine::Task<> InstantiateTutorialParts() override { return InstantiateBattleArrow(); }
    engine::Routine RefreshingRoutine() override { return RefreshBattleArrow(); }
};

} // namespace game
