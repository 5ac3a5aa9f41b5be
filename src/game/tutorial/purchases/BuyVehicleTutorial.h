#pragma once
#include "game/tutorial/purchases/InVehicleShopTutorial.h"
#include "game/tutorial/purchases/SingleStep.h"

namespace game {

/// Points at the Buy button while the recommended vehicle is selected.
class BuyVehicleTutorial : public SingleStep<BuyVehicleTutorial, InVehicleShopTutorial> {
public:
    bool IsActive() const override { return InVehicleShopTutorial::IsActive() && IsNeededVehicleSelected(); }

    BOOST_DESCRIBE_CLASS(BuyVehicleTutorial, (Tutorial), (), (), ())

protected:
    engine::Task<> InstantiateTutorialParts() override;
};

} // namespace game
