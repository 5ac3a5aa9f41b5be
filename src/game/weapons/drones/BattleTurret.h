/*
 * Carries out what the states of a drone ask for: picking a target, turning, firing, and the
 * routines that run over several frames. The states read the target through `Target()` and ask for
 * a change through `SetTarget()`, while the component writes the field itself when the remote call
 * arrives. It keeps a plain reference to that component, which must therefore outlive it, and
 * `shared_from_this()` works only while a `shared_ptr` owns it.
 */
#pragma once
#include <memory>

#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "game/weapons/drones/IBattleTurret.h"

namespace game {

class BattleTurretComponent;
class SearchStrategy;

/// The abilities of a drone, with the settings of its component, to which it belongs.
class BattleTurret : public IBattleTurret, public std::enable_shared_from_this<BattleTurret> {
public:
    static constexpr float DISTANCE_FOR_INTERSECTION_SHELL_EFFECT = 25; ///< metres
    static constexpr float ANGLES_DEGREE_ACCURACY = 0.3f;

    /// `damage` is that of a whole volley.
    BattleTurret(BattleTurretComponent& component, std::shared_ptr<SearchStrategy> strategy, float damage,
                 float watchRadius);

    VehicleController* Target() const override { return target.Get(); }
    bool NetworkViewIsMine() const override;
    engine::SceneObject& TurretTransform() const override;
    float FallingAcceleration() const override;
    const engine::Asset<engine::AudioClip>& DisablingSound() const override;
    bool IsAppeard() const override { return isAppeard; }

    VehicleController* ChooseTarget() const override;
    void SetTarget(VehicleController* newTarget) override;
    bool CanCatch(const VehicleController* vehicle) const override;
    bool HasAccessibleTarget() const override { return IsTargetAccessible(target.Get()); }
    bool RotateToPoint(const engine::Vector3& point) override;
    void ReturnToNormalRotation() override;
    void Attack(float distanceToTarget) override;
    void Death() override;
    void RunAppearingRoutine() override;
    void StopAllRoutine() override;

    engine::Ref<VehicleController> target; ///< written by the remote call
    std::shared_ptr<SearchStrategy> searchStrategy;
    const int DamagePerBarrel;

private:
    // `HasAccessibleTarget()` passes its pointer on unchecked, so null arrives here whenever the
    // drone has no target.
    static bool IsTargetAccessible(const VehicleController* vehicle);
    void Fire(engine::SceneObject& barrel, VehicleController& owner, float distanceToTarget);
    engine::Routine Appearing();
    engine::Routine LookingAround();
    engine::Routine Hovering();

    BattleTurretComponent& component;
    float sqrWatchRadius;
    engine::Vector3 randomLookDirect{0};
    // The appearing state polls this every frame through `IsAppeard()`, and the drone neither
    // searches nor fires until it is true.
    bool isAppeard = false;
};

} // namespace game
