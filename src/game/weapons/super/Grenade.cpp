/*
 * Carries one grenade from a hidden start to its explosion. Init stores the aim point and prepares
 * the collider and body, which Throw needs when it launches the grenade and starts the arming
 * time. Trigger contacts then lead to TryExplode, which has the launcher deal the damage before
 * the grenade destroys itself. If nothing sets it off, a timer ends it through GiveUp.
 */
#include "game/weapons/super/Grenade.h"

#include "engine/core/Layers.h"
#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SphereCollider.h"
#include "engine/physics/world/PhysicsWorld.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/weapons/super/GrenadeLauncher.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

void Grenade::Init(GrenadeLauncher& newLauncher, const ConsumableInfo& consumableInfo, const Vector3& newAimPosition,
                   std::uint32_t newHitMask) {
    Object().SetActive(false);
    launcher = &newLauncher;
    aimPosition = newAimPosition;
    hitMask = newHitMask;
    Object().GetOrAdd<SphereCollider>().SetRadius(consumableInfo.activationRadius);
    // At 185 m/s it covers 3.7 m in a step of 0.02 s and could otherwise pass through thin
    // colliders.
    Object().GetOrAdd<RigidBody>().detection = RigidBody::Detection::Continuous;
}

void Grenade::Throw(const Vector3& fromPosition, const Quaternion& rotation, float activationDuration) {
    Object().SetPosition(fromPosition);
    Object().SetRotation(rotation);
    Object().SetActive(true);
    // An aim point 370 m away at 185 m/s gives 2 s.
    const float flightTime = Ratio(glm::distance(fromPosition, aimPosition), speed);
    Object().Get<RigidBody>()->AddForce(CalculateThrowForce(fromPosition, aimPosition, flightTime),
                                        RigidBody::Force::VelocityChange);
    activationTime = Time::Now() + activationDuration;
    After(SuperWeapon::LONGEST_FLIGHT, On<&Grenade::GiveUp>(this));
}

Vector3 Grenade::CalculateThrowForce(const Vector3& origin, const Vector3& target, float timeToTarget) {
    if (timeToTarget <= 0) return Vector3(0);
    // Solves target = origin + v * t + g * t² / 2 for v. For 370 m on the level in 2 s under a
    // gravity of -10, that is 185 m/s forward and 10 m/s up.
    return (target - origin) / timeToTarget - PhysicsWorld::GRAVITY * (0.5f * timeToTarget);
}

bool Grenade::IsActivated() const { return Time::Now() > activationTime; }

bool Grenade::CheckExplosion(const Collider& other) const {
    // Contacts are also tested while they last, so one that began before arming still counts
    // afterwards. isExploded stops a second contact from dealing the damage again.
    return IsActivated() && !isExploded && LayerMask(hitMask).Has(other.Object().Layer());
}

void Grenade::TryExplode(const Collider& other) {
    if (!CheckExplosion(other)) return;
    // The launcher reads the grenade's position, so this comes before the grenade is destroyed.
    if (launcher) launcher->SendDamage(*this);
    Explode();
}

void Grenade::Explode() {
    isExploded = true;
    PlayEffects();
    Destroy(Object());
}

void Grenade::PlayEffects() const {
    EffectPoolDispatcher::GetFromPool(explosionEffect, Object().Position(), NO_ROTATION);
    PlayAnyOf(explosionSounds, Object().Position());
}

void Grenade::GiveUp() {
    // The launcher waits for each thrown grenade, so one that hit nothing has to be reported too.
    if (launcher) launcher->DestroyIfDamageSent(*this);
    Destroy(Object());
}

} // namespace game
