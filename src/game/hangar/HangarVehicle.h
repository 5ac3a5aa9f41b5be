#pragma once
#include <memory>
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "game/core/time/CancellationSource.h"

namespace game {

class BodykitController;
class HangarVehicleCamParams;
class VehicleInfo;

/// Holds one vehicle's model while that vehicle is shown in the hangar: loads it, dresses it as the player owns it, and
/// throws it away afterwards.
class HangarVehicle : public engine::Component {
public:
    static constexpr const char* COMING_SOON_NAME = "Vehicle_ComingSoon";

    std::shared_ptr<VehicleInfo> Info() const;

    int Id = 0; ///< in the catalogue; without one nothing is loaded
    // Of the loaded model; none before.
    engine::Ref<game::BodykitController> BodykitController;
    engine::Ref<HangarVehicleCamParams> CamParams;
    engine::Event<HangarVehicleCamParams*> CamParamsLoaded; ///< with null for a model that has none

    void OnEnabled() override;
    void OnDisabled() override;

private:
    engine::Task<> LoadGeometry();
    engine::Task<> Dress(int load);
    engine::Task<> ChangeMaterials();
    void OnQualityLevelChanged() { StartTask(ChangeMaterials()); }

    int loads = 0; ///< goes up when one begins or is given up: only the newest counts
    CancellationSource materialsChange;
};

} // namespace game
