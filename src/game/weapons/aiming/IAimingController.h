#pragma once
#include "engine/math/Vectors.h"

namespace game {

class VehicleController;

/// Decides at whom and where a vehicle's guns aim.
class IAimingController {
public:
    virtual ~IAimingController() = default;

    virtual void Aiming() = 0; ///< one pass
    // For copies, which are told by their owner: nothing is checked or announced.
    virtual void SetTarget(VehicleController* newTarget) = 0;
    virtual void SetHitInTargetPosition(const engine::Vector3& point) = 0;

    virtual VehicleController* Target() const = 0;
    virtual engine::Vector3 HitInTargetPosition() const = 0; ///< straight ahead without a target
    virtual bool IsHeadSeeTarget() const = 0;
    virtual bool IsRightHandSeeTarget() const = 0;
    virtual bool IsLeftHendSeeTarget() const = 0;
    virtual bool CritZoneAimed() const = 0;
};

} // namespace game
