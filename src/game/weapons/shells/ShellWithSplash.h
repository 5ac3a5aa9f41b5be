#pragma once
#include <optional>

#include "game/weapons/shells/GrenadeCurve.h"
#include "game/weapons/shells/Shell.h"

namespace game {

/// A grenade: it flies to its owner's target on an arc that passes what stands between, and damages every enemy around
/// its impact.
class ShellWithSplash : public Shell {
public:
    static constexpr float DEFAULT_PLANED_DISTANCE_TO_TARGET = 100; ///< metres ahead, without a target
    static constexpr float DEFAULT_TRAJECTORY_Y_CURVE_HEIGHT_PERCENT = 0.4f;
    // A blocked arc is raised step by step up to a factor of its height, then lowered.
    static constexpr int STEPS_IN_TRAJECTORY_CALCULATING_UP = 7;
    static constexpr int STEPS_IN_TRAJECTORY_CALCULATING_DOWN = 5;
    static constexpr float TRAJECTORY_CALCULATING_UP_MAX_RACTOR = 3;
    static constexpr float TRAJECTORY_CALCULATING_DOWN_MIN_RACTOR = 0;
    static constexpr float TRAJECTORY_CALCULATING_UP_STEP_LENGH =
        (TRAJECTORY_CALCULATING_UP_MAX_RACTOR - 1) / STEPS_IN_TRAJECTORY_CALCULATING_UP;
    static constexpr float TRAJECTORY_CALCULATING_DOWN_STEP_LENGH =
        (TRAJECTORY_CALCULATING_DOWN_MIN_RACTOR - 1) / STEPS_IN_TRAJECTORY_CALCULATING_DOWN;

    void Activate(VehicleController& owner, int damage, std::uint32_t hitMask, int victimId,
                  GunShellInfo::ShellType shellType) override;
    float CalculateEffectScale() const;

    int minChecks = 5; ///< pieces in which an arc is tested for obstacles
    int maxChecks = 50;
    engine::Curve curve;    ///< height over 0..1
    float DamageRadius = 1; ///< metres
    float DamageRadiusForOneEffectScale = 1;
    float correctPlannedDistanceValue = 0.98f; ///< share of the way after which it flies straight on

    BOOST_DESCRIBE_CLASS(ShellWithSplash, (Shell),
                         (minChecks, maxChecks, curve, DamageRadius, DamageRadiusForOneEffectScale,
                          correctPlannedDistanceValue),
                         (), ())

protected:
    void RotateShell(VehicleController* victim, const engine::Vector3& deltaPos) override;
    engine::Vector3 CalculateDeltaPosForCurrentFrame() override;
    engine::SceneObject* PlayEffect(bool hitsVehicle, ColliderMark::MaterialType materialType,
                                    const engine::Vector3& position, const engine::Quaternion& rotation,
                                    VehicleController* victim) override;
    VehicleController* FindAndDamageTargets(const engine::RayHit& hit) override;

private:
    void AvoidObstacles();
    bool IsArcFree() const;

    float planedDistanceToTargetXZ = 0;
    float flightDistanceXZ = 0;
    std::optional<GrenadeCurve> calculatedCurve; ///< none when the target is straight above or below
};

} // namespace game
