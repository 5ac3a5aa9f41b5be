#pragma once
#include <map>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/physics/RayHit.h"
#include "game/weapons/aiming/AimingAreaInInterface.h"
#include "game/weapons/aiming/CheckedVehicle.h"
#include "game/weapons/aiming/IAimingController.h"
#include "game/weapons/aiming/SightLine.h"

namespace game {

/// Lists the enemies ahead, nearest first, and tests whether a hand's line of fire reaches one. It belongs to its
/// vehicle, whose shot points, cone and hit mask it keeps as they were when it was made. A pass allocates nothing.
class AimingControllerBase : public IAimingController {
public:
    static constexpr float BLIND_SHOTS_TRAJECTORY_DISTANCE_FOR_INTERSECTION = 150; ///< metres ahead without a target
    static constexpr int MAX_TARGETS_QUANTITY_ON_MAP = 10;

    explicit AimingControllerBase(VehicleController& owner);

    void Aiming() override;
    void SetTarget(VehicleController* newTarget) override;
    void SetHitInTargetPosition(const engine::Vector3& point) override { hitInTargetPosition = point; }
    VehicleController* Target() const override { return target.Get(); }
    engine::Vector3 HitInTargetPosition() const override { return hitInTargetPosition; }
    bool IsHeadSeeTarget() const override { return isHeadSeeTarget; }
    bool IsRightHandSeeTarget() const override { return isRightHandSeeTarget; }
    bool IsLeftHendSeeTarget() const override { return isLeftHendSeeTarget; }
    bool CritZoneAimed() const override { return false; }

protected:
    virtual void CollectAimedVehicles();
    virtual void ClearCheckedVehicles() { checkedVehiclesMainVertical.clear(); }
    virtual VehicleController* FindTarget() = 0;
    virtual bool IsTargetReasonableToAiming(VehicleController& candidate) const;
    virtual bool AdditionalVehZoneHitChecks(VehicleController& /*vehicle*/, const engine::Vector3& /*pointForAiming*/,
                                            AimingAreaInInterface /*area*/) const {
        return true;
    }
    virtual bool IsPointInsideSomeOtherCollider(const engine::SceneObject& point,
                                                const engine::SceneObject& targetTransform) const;
    virtual void ApplyTarget(VehicleController* newTarget);

    /// Whether a hand can hit the vehicle when aiming at this point; the head alone is not enough. Sets the
    /// see-flags and `aimingHit`.
    bool CheckVehZoneHit(const CheckedVehicle& candidate, const engine::Vector3& pointForAiming,
                         AimingAreaInInterface area, BoundsVertZone zone = BoundsVertZone::None);
    /// The same for its centre, then for its top.
    bool CheckCenterAndTop(const CheckedVehicle& candidate, AimingAreaInInterface area);

    VehicleController& owner;
    engine::Ref<engine::SceneObject> shotPointMain;
    engine::Ref<engine::SceneObject> shotPointRight;
    engine::Ref<engine::SceneObject> shotPointLeft;
    float maxShootAngleCos;
    std::uint32_t hitMask;
    std::vector<CheckedVehicle> checkedVehiclesMainVertical; ///< good for one pass
    engine::Vector3 hitInTargetPosition{0};
    engine::RayHit aimingHit;

private:
    struct SightLines {
        SightLine head, right, left;
    };

    std::optional<engine::RayHit> HitFromHand(const engine::Ref<engine::SceneObject>& hand, SightLine& line,
                                              const CheckedVehicle& candidate, const engine::Vector3& aimPoint) const;
    void ForgetWhoSees() { isHeadSeeTarget = isRightHandSeeTarget = isLeftHendSeeTarget = false; }

    // Of `shotPointMain`, taken at the start of a pass.
    engine::Vector3 headPosition{0};
    engine::Vector3 headForward{0};
    std::map<std::pair<int, BoundsVertZone>, SightLines> sightLines; ///< by player id; made once for each
    engine::Ref<VehicleController> target;
    std::optional<int> targetId; ///< outlives a target that leaves the battle, whose loss is announced too
    bool isHeadSeeTarget = false;
    bool isRightHandSeeTarget = false;
    bool isLeftHendSeeTarget = false;
};

} // namespace game
