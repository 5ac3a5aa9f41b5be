#pragma once
#include "game/tutorial/purchases/InVehicleShopTutorial.h"
#include "game/tutorial/purchases/SingleStep.h"

namespace game {

/// Points at the cell of the recommended vehicle while another one is selected.
class SelectVehicleTutorial : public SingleStep<SelectVehicleTutorial, InVehicleShopTutorial> {
public:
    bool IsActive() const override { return InVehicleShopTutorial::IsActive() && !IsNeededVehicleSelected(); }
    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(SelectVehicleTutorial, (Tutorial), (), (), ())

protected:
    engine::Task<> InstantiateTutorialParts() override { co_return; }

private:
    void PlaceArrow();
    void BringIntoView(); ///< as the page opens

    engine::Ref<ShopItemCell> recommended;
};

} // namespace game
