#pragma once
#include <optional>

#include "engine/physics/RayHit.h"
#include "game/weapons/shells/SoundSet.h"
#include "game/weapons/super/SuperWeapon.h"

namespace game {

/// The guided missile: it follows the aim point on its target, faster and nimbler as it closes in, and damages the one
/// vehicle that it touches.
class ATGWMissile : public SuperWeapon {
public:
    static constexpr float HITTING_DISTANCE = 0.25f;
    static constexpr float HIT_CHECK_RAY_LENGTH = 5;
    static constexpr float MIN_DISTANCE_TO_TARGET = 30; ///< within it the missile points straight at its target
    static constexpr float DESTROY_DURATION = 10;       ///< seconds from the explosion to its removal, at most
    static constexpr GunShellInfo::ShellType SHELL_TYPE = GunShellInfo::ShellType::Missile_ATGW;

    void OnNetworkInstantiate(const engine::MessageInfo& info) override;
    void OnFrame() override;

    engine::Template<engine::SceneObject> defaultExplosionEffect;
    engine::Template<engine::SceneObject> targetExplosionEffect;
    engine::Template<engine::SceneObject> shotEffect;
    SoundSet shotSounds;
    SoundSet explosionSounds;
    float minSpeed = 20; ///< metres a second
    float maxSpeed = 50;
    float rotationMinSpeed = 0; ///< degrees a second
    float rotationMaxSpeed = 200;
    float accelerationDistance = 2.5f; ///< metres of straight flight at the start

    BOOST_DESCRIBE_CLASS(ATGWMissile, (SuperWeapon),
                         (defaultExplosionEffect, targetExplosionEffect, shotEffect, shotSounds, explosionSounds,
                          minSpeed, maxSpeed, rotationMinSpeed, rotationMaxSpeed, accelerationDistance),
                         (), ())

private:
    void Move();
    /// Turns it; returns the length of this frame's step.
    float Steer();
    /// Whether its flight ends here. Sets `victim` and `hit`.
    bool CheckHitting();
    VehicleController* ChooseVictim(std::vector<VehicleController*> touched) const;
    void SendDamage() const;
    void Explode();
    void PlayExplosionEffects() const;
    void OnTankDamageApplied(EventId id, const EventInfo* info);
    void DelayedNetworkDestroying() { RemoveFromBattle(); }

    bool isExploded = false;
    std::uint32_t hitMask = 0;
    float flightDistance = 0;
    std::optional<engine::RayHit> hit;
    engine::Ref<VehicleController> victim;
};

} // namespace game
