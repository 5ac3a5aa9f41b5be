/*
 * Leads back to battle after the camouflage tutorial, and uses a flag to tell a purchase seen by
 * this step from one made earlier.
 */
#pragma once
#include "game/tutorial/purchases/GoToPatternShopTutorial.h"
#include "game/tutorial/purchases/SingleStep.h"

namespace game {

/// Points at the battle button once the first camouflage is bought.
class GoToBattleAfterBuyingCamoTutorial
    : public SingleStep<GoToBattleAfterBuyingCamoTutorial, GoToPatternShopTutorial> {
public:
    bool JustBoughtCamouflage = false;

    bool IsActive() const override { return IsJustCompleted() && HasCamouflage(); }
    void OnCreated() override;

protected:
    // If a camouflage is owned but this flag is still false, the step counts as done before; once
    // the flag is set, it no longer does.
    bool DidThisBefore() const override { return !JustBoughtCamouflage && IsActive(); }
    engine::Task<> InstantiateTutorialParts() override { return InstantiateBattleArrow(); }
    engine::Routine RefreshingRoutine() override { return RefreshBattleArrow(); }

private:
    void OnCamouflageBought();
};

} // namespace game
