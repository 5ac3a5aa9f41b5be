#pragma once
#include "game/tutorial/purchases/GoToVehicleShopTutorial.h"
#include "game/tutorial/purchases/SingleStep.h"

namespace game {

/// Points at the battle button once the second vehicle is bought. A battle without that purchase ends the tutorial too.
class GoToBattleAfterBuyingVehicleTutorial
    : public SingleStep<GoToBattleAfterBuyingVehicleTutorial, GoToVehicleShopTutorial> {
public:
    bool JustBoughtVehicle = false;

    bool IsActive() const override { return IsJustCompleted() && HasOtherVehicles(); }
    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(GoToBattleAfterBuyingVehicleTutorial, (Tutorial), (), (), ())

protected:
    bool DidThisBefore() const override { return !JustBoughtVehicle && IsActive(); }
    engine::Task<> InstantiateTutorialParts() override { return InstantiateBattleArrow(); }
    engine::Routine RefreshingRoutine() override { return RefreshBattleArrow(); }

private:
    void OnVehicleBought();
};

} // namespace game
