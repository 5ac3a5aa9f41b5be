#pragma once
#include "engine/content/Asset.h"
#include "engine/math/Vectors.h"

namespace engine {
class AudioClip;
class SceneObject;
} // namespace engine

namespace game {

class VehicleController;

/// What a drone can do; its states decide when.
class IBattleTurret {
public:
    virtual ~IBattleTurret() = default;

    virtual VehicleController* Target() const = 0;
    virtual bool NetworkViewIsMine() const = 0;
    virtual engine::SceneObject& TurretTransform() const = 0;
    virtual float FallingAcceleration() const = 0;
    virtual const engine::Asset<engine::AudioClip>& DisablingSound() const = 0;
    virtual bool IsAppeard() const = 0;

    /// The most suitable enemy that it can catch, or null.
    virtual VehicleController* ChooseTarget() const = 0;
    /// Announces it to all clients; `Target` changes only by that call.
    virtual void SetTarget(VehicleController* target) = 0;
    /// Alive, within the watch radius and in plain sight.
    virtual bool CanCatch(const VehicleController* target) const = 0;
    virtual bool HasAccessibleTarget() const = 0;
    /// By one frame; true when it looks there.
    virtual bool RotateToPoint(const engine::Vector3& point) = 0;
    /// Looks around idly.
    virtual void ReturnToNormalRotation() = 0;
    /// One shell from each barrel.
    virtual void Attack(float distanceToTarget) = 0;
    virtual void Death() = 0;
    virtual void RunAppearingRoutine() = 0;
    virtual void StopAllRoutine() = 0;
};

/// Where a drone aims at a vehicle.
engine::Vector3 TurretPointOf(const VehicleController& vehicle);

} // namespace game
