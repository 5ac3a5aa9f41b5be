#pragma once
#include "game/weapons/shells/Shell.h"

namespace game {

/// A missile that steers itself at a point of its target, faster and tighter the nearer it gets. Whatever it touches
/// ends its flight, but only its target takes damage.
class SACLOSMissile : public Shell {
public:
    static constexpr float HITTING_DISTANCE = 0.5f;     ///< metres
    static constexpr float MIN_DISTANCE_TO_TARGET = 30; ///< launched nearer, it points at its target at once

    float minSpeed = 20; ///< metres a second
    float maxSpeed = 50;
    float rotationMinSpeed = 0; ///< degrees a second
    float rotationMaxSpeed = 200;
    float accelerationDistance = 2.5f; ///< metres that it flies straight ahead at first

    /// It hits what its owner may hit, whatever `hitMask` says.
    void Activate(VehicleController& owner, int damage, std::uint32_t hitMask, int victimId,
                  GunShellInfo::ShellType shellType) override;
    void Disactivate() override;
    /// Where it was last seen when the target is gone.
    engine::Vector3 TargetPosition();

    void OnPhysicsStep() override;

    BOOST_DESCRIBE_CLASS(SACLOSMissile, (Shell),
                         (minSpeed, maxSpeed, rotationMinSpeed, rotationMaxSpeed, accelerationDistance), (), ())

private:
    enum class Touch { Nothing, Obstacle, Target };

    void Steer();
    Touch CheckHitting();
    void SendDamage() const;
    bool CheckOutOfMap();
    void AnnounceThreat(bool isFlying) const;

    static inline engine::PerApp<int> launches{0};

    engine::Ref<VehicleController> target;
    bool targetIsAvailable = false; ///< once lost, it stays lost
    bool isLongShot = false;
    engine::Vector3 lastTargetPosition{};
    int launchKey = 0; ///< tells this flight from all others; 0 on the ground
};

} // namespace game
