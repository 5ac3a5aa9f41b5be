/*
 * Runs a guided missile from its network launch to its removal. Launching detaches it from the
 * vehicle and sets a time limit; each frame then moves it, turning it while guidance holds, and
 * looks for a hit. CheckHitting leaves the victim and the ray hit in fields, from which Explode
 * picks the effect and SendDamage the receiver. After the explosion the object lingers, hidden,
 * until the damage is reported back or a timer runs out.
 */
#include "game/weapons/super/ATGWMissile.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/math/Rotations.h"
#include "engine/math/Scalars.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/shells/DamageMessage.h"
#include "game/weapons/shells/VehiclesInBlast.h"
#include "game/world/effects/EffectPoolDispatcher.h"
#include "game/world/scenery/Breakable.h"

namespace game {

using namespace engine;

namespace {
constexpr float UNGUIDED_STEP = 10;      ///< metres a frame, whatever its length
constexpr float LONGEST_DISTANCE = 1500; ///< metres
} // namespace

void ATGWMissile::OnNetworkInstantiate(const MessageInfo& info) {
    SuperWeapon::OnNetworkInstantiate(info);
    if (!CanWork()) return;
    Dispatcher::Subscribe(EventId::TankDamageApplied, On<&ATGWMissile::OnTankDamageApplied>(this));
    MountOnShotPoint();
    // Mounting gives it the pose of the shot point; detaching it then keeps the vehicle's movement
    // from dragging it along.
    Object().SetParent(nullptr);
    // Set before the target check, because Explode cancels the pending timers and starts its own.
    After(LONGEST_FLIGHT, On<&ATGWMissile::DelayedNetworkDestroying>(this));
    if (!target) {
        Log::Error("Cannot guide missile. Target is null!");
        Explode();
    }
    hitMask = HitMask();
    PlayShotEffect(shotEffect);
    PlayAnyOf(shotSounds, Object().Position());
    AnnounceShot(SHELL_TYPE);
}

void ATGWMissile::OnFrame() {
    if (isExploded || !consumableInfo) return; // it exists a frame before it is launched
    // Flown unguided from launch, 151 steps of 10 m make 1510 m, and the next frame gives the
    // missile up.
    if (flightDistance > LONGEST_DISTANCE) return Abandon();
    Move();
    if (!CheckHitting()) return;
    // First, since the answer to the damage, which removes the missile, may come inside that call.
    Explode();
    // Hitting scenery leaves no victim, so then nothing is sent.
    if (victim && IsMine()) SendDamage();
}

void ATGWMissile::Move() {
    // Judged anew each frame, so a target that comes back into view is followed again.
    const bool isGuided = target && target->IsVisible() && target->GlobalControlSystemIsOn;
    const float step = isGuided ? Steer() : UNGUIDED_STEP;
    Object().Translate(FORWARD * step);
    flightDistance += step;
}

float ATGWMissile::Steer() {
    const Vector3 way = AimPoint() - Object().Position();
    const float distance = glm::length(way);
    // Also yields 1 at distance 0, which avoids a division by zero. With the default values, 30 m
    // flown and 120 m left give 0.25, hence 27.5 m/s and 50 degrees a second.
    const float flightProgress = flightDistance < distance ? flightDistance / distance : 1;
    // An unavailable target no longer turns the missile, but its distance still sets the speed.
    if (target->IsAvailable() && distance > 0) {
        if (distance <= MIN_DISTANCE_TO_TARGET) {
            Object().SetRotation(LookRotation(way));
        } else {
            const Vector3 direction = flightDistance < accelerationDistance ? Object().Forward() : way;
            const float turn = Lerp(rotationMinSpeed, rotationMaxSpeed, flightProgress) * Time::Delta();
            Object().SetRotation(RotateTowards(Object().Rotation(), LookRotation(direction), turn));
        }
    }
    return Lerp(minSpeed, maxSpeed, flightProgress) * Time::Delta();
}

bool ATGWMissile::CheckHitting() {
    const std::vector<Collider*> touched = Physics::OverlapSphere(Object().Position(), HITTING_DISTANCE, hitMask);
    if (touched.empty()) return false;
    victim = ChooseVictim(VehiclesOf(touched));
    bool hasCrashed = false;
    for (Collider* collider : touched) {
        if (CrashTriggerBase* destructible = CrashTriggerBase::Of(*collider)) {
            destructible->CallCrash(collider);
            hasCrashed = true;
        }
    }
    // With no vehicle to damage, crashing something breakable lets the missile fly on, while
    // touching other things ends the flight.
    if (!victim) return !hasCrashed;

    // The overlap tells neither point nor normal, so a ray ahead finds them for the explosion
    // effect. A mismatch is just logged: the damage still goes to the victim chosen above.
    hit = Physics::RayCast(Object().Position(), Object().Forward(), HIT_CHECK_RAY_LENGTH, hitMask);
    if (!hit || victim != VehicleController::TryGetHitTarget(*hit)) {
        Log::Warning("Victim ({}) and hit transform ({}) are not matching!", victim->Object().name,
                     hit ? hit->collider->Object().name : "");
    }
    return true;
}

VehicleController* ATGWMissile::ChooseVictim(std::vector<VehicleController*> touched) const {
    std::erase_if(touched, [&](const VehicleController* vehicle) { return vehicle->PlayerId() == ownerId; });
    if (touched.empty()) return nullptr;
    return std::ranges::min(touched, {}, [&](const VehicleController* vehicle) {
        // No distance is below 0, so -1 puts the intended target first: at 4 m it still beats
        // another vehicle at 1 m.
        return target == vehicle ? -1 : glm::distance(vehicle->Object().Position(), Object().Position());
    });
}

void ATGWMissile::SendDamage() const {
    DamageMessage{victim->PlayerId(), CalcPower(victim.Get()), ownerId, SHELL_TYPE}.SendAtOnce(*victim);
}

void ATGWMissile::Explode() {
    isExploded = true;
    // Only the children are hidden; the missile itself has to stay to hear the answer to its
    // damage.
    for (SceneObject* child : Object().Children()) child->SetActive(false);
    PlayExplosionEffects();
    // Drops the flight's time limit, and has to precede the new timer or it would cancel that as
    // well.
    CancelTimed();
    After(DESTROY_DURATION, On<&ATGWMissile::DelayedNetworkDestroying>(this));
}

void ATGWMissile::PlayExplosionEffects() const {
    if (hit) {
        EffectPoolDispatcher::GetFromPool(targetExplosionEffect, hit->point, LookRotation(hit->normal), true,
                                          &hit->collider->Object());
    } else {
        EffectPoolDispatcher::GetFromPool(defaultExplosionEffect, Object().Position(), Object().Rotation());
    }
    PlayAnyOf(explosionSounds, Object().Position());
}

// Takes the missile away as soon as damage by its owner with this shell type is reported, without
// waiting for DESTROY_DURATION.
void ATGWMissile::OnTankDamageApplied(EventId, const EventInfo* info) {
    const auto& applied = As<EventInfo_U>(info); // victim, damage, attacker, shell type, point
    if (!IsMine() || !owner || applied[2].AsInt() != owner->OwnerId()) return;
    if (applied[3].TryGet<GunShellInfo::ShellType>() != SHELL_TYPE) return;
    CancelTimed();
    RemoveFromBattle();
}

} // namespace game
