#pragma once
#include "engine/content/Template.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Rotations.h"
#include "game/weapons/shells/SoundSet.h"

namespace game {

class ConsumableInfo;
class GrenadeLauncher;

/// One grenade of a salvo: a body with a trigger sphere that falls freely and, once armed, explodes on what it touches.
class Grenade : public engine::Component {
public:
    /// Hides it until it is thrown.
    void Init(GrenadeLauncher& launcher, const ConsumableInfo& consumableInfo, const engine::Vector3& aimPosition,
              std::uint32_t hitMask);
    void Throw(const engine::Vector3& fromPosition, const engine::Quaternion& rotation, float activationDuration);
    /// The velocity with which a falling body is at the target after that time; zero for no time.
    static engine::Vector3 CalculateThrowForce(const engine::Vector3& origin, const engine::Vector3& target,
                                               float timeToTarget);
    bool IsActivated() const;

    void OnTriggerEntered(engine::Collider& other) override { TryExplode(other); }
    void OnTriggerStaying(engine::Collider& other) override { TryExplode(other); }

    engine::Template<engine::SceneObject> explosionEffect;
    SoundSet explosionSounds;
    float speed = 185; ///< metres a second along the straight line to its aim point

    BOOST_DESCRIBE_CLASS(Grenade, (engine::Component), (explosionEffect, explosionSounds, speed), (), ())

private:
    bool CheckExplosion(const engine::Collider& other) const;
    void TryExplode(const engine::Collider& other);
    void Explode();
    void PlayEffects() const;
    void GiveUp();

    engine::Ref<GrenadeLauncher> launcher;
    engine::Vector3 aimPosition{0};
    std::uint32_t hitMask = 0;
    double activationTime = 0; ///< game time
    bool isExploded = false;
};

} // namespace game
