#pragma once
#include "game/weapons/aiming/AimingControllerBase.h"

namespace game {

class AreaInCameraScreenForAimingBase;
class AreaInCameraScreenForAimingWrapper;

/// The player's aim: he hits only what his camera sees inside the frames on the screen, the inner frame first.
class AimingControllerForMainPlayer : public AimingControllerBase {
public:
    explicit AimingControllerForMainPlayer(VehicleController& owner);

protected:
    void CollectAimedVehicles() override;
    void ClearCheckedVehicles() override;
    VehicleController* FindTarget() override;
    bool IsTargetReasonableToAiming(VehicleController& candidate) const override;
    bool AdditionalVehZoneHitChecks(VehicleController& vehicle, const engine::Vector3& pointForAiming,
                                    AimingAreaInInterface area) const override;
    void ApplyTarget(VehicleController* newTarget) override;

private:
    const AreaInCameraScreenForAimingBase* ScreenAreas() const; ///< null in a scene without frames
    bool AimingInKeepTarget();
    bool CheckTargetInArea(AimingAreaInInterface area, const CheckedVehicle& checkedVeh);
    const std::vector<CheckedVehicle>& FindTargetsForArea(AimingAreaInInterface area) const;
    VehicleController* FindTargetInTargetsGroupInArea(AimingAreaInInterface area);

    engine::Ref<AreaInCameraScreenForAimingWrapper> frames;
    std::vector<CheckedVehicle> checkedVehiclesMainZone;
    std::vector<CheckedVehicle> checkedVehiclesSmallZoneVertical;
    std::vector<CheckedVehicle> checkedVehiclesSmallZone;
};

} // namespace game
