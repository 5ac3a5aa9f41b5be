/*
 * Turns the loss of all armour into a fall that ends in death on contact, and shows damage effects
 * and a trail over water. On the owner's side a mortal hit sets the crash flag, and the event sent
 * with it starts the falling routine; the death is reported only when the hull touches something.
 * Respawn() clears the flag, which also ends the routine. Both effects are kept to the owner's
 * vehicle at high quality and go out once it has exploded.
 */
#include "game/vehicles/flight/HelicopterController.h"
#include "engine/audio/AudioSource.h"
#include "engine/content/Content.h"
#include "engine/math/Numbers.h"
#include "engine/math/Rotations.h"
#include "engine/math/Scalars.h"
#include "engine/math/Vectors.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/EventId.h"
#include "game/core/events/EventInfo.h"
#include "game/vehicles/flight/parts/DamageEffects.h"
#include "game/weapons/shells/DamageMessage.h"
#include "game/world/effects/MapParticles.h"
#include "game/world/effects/ParticleSystemWrapper.h"

namespace game {

using namespace engine;

namespace {

constexpr float MORTAL_ARMOR_RATIO = 0;
constexpr float FALL_FORCE = 1160;                   ///< metres a second in a second
constexpr float CRASHING_Y_ROTATION_QUALIFIER = 250; ///< degrees a second
constexpr float CRASHING_Z_ROTATION_QUALIFIER = 150;
constexpr float CRASH_SMOOTHING_RATIO = 0.75f; ///< by which the crash gains strength in a second
constexpr float WATER_EFFECT_DISTANCE = 35;    ///< metres

} // namespace

void HelicopterController::OnVehicleTakesDamage(EventId eventId, const EventInfo* info) {
    MissileCarrier::OnVehicleTakesDamage(eventId, info);
    if (!IsMine() || isCrashing) return;
    const DamageMessage hit = DamageMessage::FromPayload(info);
    if (hit.victimId != PlayerId()) return;
    lastAttackerId = hit.attackerId;
    if (IsMortallyHurt()) SetIsCrashing(true);
}

// A crash holds back the death that would be reported here; OnContactLasting() calls
// MissileCarrier directly to get past this check. Nothing is reported either when the attacker can
// no longer be found.
void HelicopterController::CallDeathEvent(int attackerId, ShellType shellType) {
    if (!isCrashing && BattleController::FindVehicle(attackerId)) MissileCarrier::CallDeathEvent(attackerId, shellType);
}

// With a ratio of 0 the limit is 0 whatever the maximum: out of 1000 points, 1 left still flies
// and 0 falls.
bool HelicopterController::IsMortallyHurt() const {
    return data && isAvailable && static_cast<float>(Armor()) <= static_cast<float>(MaxArmor()) * MORTAL_ARMOR_RATIO;
}

// The owner alone keeps the flag, so copies work the state out from their armour.
bool HelicopterController::IsCrashing() const { return IsMine() ? isCrashing : IsMortallyHurt(); }

void HelicopterController::SetIsCrashing(bool value) {
    if (!IsMine()) return;
    // Gravity goes with the flag. Both are set before the event, as Crashing() runs only while the
    // flag is true.
    isCrashing = rb->hasGravity = value;
    if (value) Dispatcher::Send(EventId::VehicleCrashing, EventInfo_I(PlayerId()));
}

void HelicopterController::OnVehicleCrashing(EventId, const EventInfo* info) {
    if (As<EventInfo_I>(info).int1 != PlayerId()) return;
    // A contact may have frozen the rotation before the hit, and OnContactEnded() does not release
    // it during a crash.
    rb->isRotationFrozen = false;
    wasCrashEndAnnounced = false;
    LastPositionAlive = Object().Position();
    Start(Crashing());
    Dispatcher::Send(EventId::HelicopterKilled, EventInfo_IIV(PlayerId(), lastAttackerId, LastPositionAlive),
                     Dispatcher::EventTargetType::ToAll);
}

Routine HelicopterController::Crashing() {
    for (float strength = 0; !isExploded && isCrashing;) {
        // Reaches 1 after 1 / 0.75, about 1.33 seconds. At full strength a frame of 0.02 s adds
        // 1160 * 0.02 = 23.2 m/s downwards and turns it by 250 * 0.02 = 5 degrees.
        strength = std::min(1.f, strength + Time::Delta() * CRASH_SMOOTHING_RATIO);
        const float share = Time::Delta() * strength;
        rb->AddForce(-UP * FALL_FORCE * share, RigidBody::Force::VelocityChange);
        Object().Rotate(UP * CRASHING_Y_ROTATION_QUALIFIER * share);
        Object().Rotate(RIGHT * Sign(AdvanceTurn()) * CRASHING_Z_ROTATION_QUALIFIER * share);
        co_yield NextFrame;
    }
}

void HelicopterController::OnContactLasting(const Contact&) {
    if (!isInitialized || !IsMine()) return;
    if (!isCrashing) {
        rb->isRotationFrozen = true; // or it would tip over
    } else if (!std::exchange(wasCrashEndAnnounced, true)) {
        // A lasting contact comes here repeatedly; the flag lets one death through for each crash,
        // credited to the last attacker.
        MissileCarrier::CallDeathEvent(lastAttackerId, ShellType::Usual);
    }
}

void HelicopterController::OnContactEnded(const Contact&) {
    if (isInitialized && IsMine() && !isCrashing) rb->isRotationFrozen = false;
}

void HelicopterController::Respawn(Vector3 position, Quaternion rotation, bool restoreLife) {
    MissileCarrier::Respawn(position, rotation, restoreLife);
    // Missiles sent after the previous life must not keep the alarm going in the new one.
    EndThreats();
    SetIsCrashing(false);
}

void HelicopterController::ApplyAvailability() {
    MissileCarrier::ApplyAvailability();
    if (isAvailable) return;
    // Only the player's own vehicle is given these loops, so either may be null.
    for (const Ref<AudioSource>& loop : {shootingAudio, rocketThreatAudio}) {
        if (loop) loop->Stop();
    }
}

// ---- Effects

void HelicopterController::SetDamageEffects() {
    if (!isInitialized) return;
    DamageEffects::Show(fireEffect.Get(), smokeEffect.Get(), *this,
                        IsMine() && !isExploded && qualityLevel >= HIGH_QUALITY);
}

void HelicopterController::AssignEnvironmentEffects() {
    const MapParticles* particles = MapParticles::Instance();
    // On a map without this effect the pointer stays null, and SetWaterEffects() then does
    // nothing.
    if (!particles || !particles->WaterTrail()) return;
    waterTrailEffect = &Content::Instantiate(*particles->WaterTrail(), shipTransform.Get());
    SceneObject& trail = waterTrailEffect->Object();
    trail.SetLocalPosition({});
    trail.SetLocalRotation(NO_ROTATION);
    trail.SetActive(false);
}

void HelicopterController::SetWaterEffects() {
    if (!waterTrailEffect || !IsMine() || qualityLevel < HIGH_QUALITY) return;
    // The ray follows the vehicle's own down, so a tilt shifts the point where it meets the water.
    const auto water =
        Physics::RayCast(Object().Position(), -Object().Up(), WATER_EFFECT_DISTANCE, Layers::Bit(Layers::Water));
    SceneObject& trail = waterTrailEffect->Object();
    trail.SetActive(water && !isExploded);
    if (!trail.IsSwitchedOn()) return;
    trail.SetPosition(water->point);
    trail.SetRotation(FromTo(UP, water->normal));
    // Fades with distance: 7 metres give 1 - 7 / 35 = 0.8, and the limit of 35 gives 0.
    waterTrailEffect->SetChildrenAlpha(1 - water->distance / WATER_EFFECT_DISTANCE);
}

} // namespace game
