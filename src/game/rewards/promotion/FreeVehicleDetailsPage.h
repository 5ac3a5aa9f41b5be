#pragma once

#include "game/hangar/pages/HangarPage.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

class LabelLocalizationAgent;

/// Tells how the free vehicle is got, and leads to the bank's gold. The server gives it with the purchase.
class FreeVehicleDetailsPage : public HangarPage {
public:
    static constexpr const char* PAGE_NAME = "FreeVehicleDetails";

    void SetFreeVehicleDetails();
    void OnRecieveFreeVehicleClick();
    void OnCancelRecieveFreeVehicleClick();

    engine::Ref<engine::Ui2dTextMesh> lblFreeVehicleDetails = engine::needed;
    engine::Ref<LabelLocalizationAgent> lblFreeCamo = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblFreeVehicleName = engine::needed;

    void Create() override;

    BOOST_DESCRIBE_CLASS(FreeVehicleDetailsPage, (HangarPage),
                         (lblFreeVehicleDetails, lblFreeCamo, lblFreeVehicleName, OnRecieveFreeVehicleClick,
                          OnCancelRecieveFreeVehicleClick),
                         (), ())
};

} // namespace game
