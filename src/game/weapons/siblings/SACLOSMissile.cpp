/*
 * Flies a guided shell one physics step at a time: it steers and moves, tests what it touches at
 * the new place, sends damage if that is the target, and explodes on a touch or when too far away.
 * Activate has to come first, since it finds the target and sets the mask, flags and key that the
 * steps read. lastTargetPosition lets the distance checks go on once the target object is gone. A
 * threat event at launch and another at the end carry the same launchKey, so a listener can pair
 * them.
 */
#include "game/weapons/siblings/SACLOSMissile.h"

#include "engine/core/Log.h"
#include "engine/math/Rotations.h"
#include "engine/math/Scalars.h"
#include "engine/math/Vectors.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/events/EventId.h"
#include "game/core/events/EventInfo.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/shells/DamageMessage.h"

namespace game {

using namespace engine;

void SACLOSMissile::Activate(VehicleController& owner, int damage, std::uint32_t, int newVictimId,
                             GunShellInfo::ShellType newShellType) {
    ownerId = owner.PlayerId();
    Damage = damage;
    victimId = newVictimId;
    shellType = newShellType;
    // Without the owner's own layer bit the overlap test cannot end the flight on the vehicle that
    // launched it.
    hitMask = owner.HitMask() & ~Layers::Bit(owner.OwnLayer());
    target = BattleController::FindVehicle(victimId);
    if (!target) {
        Log::Error("Cannot guide missile. Target is null!");
        return Explosion(Object().Position());
    }
    targetIsAvailable = true;
    // This call also refreshes lastTargetPosition, which would otherwise still hold the aim point
    // of an earlier flight.
    isLongShot = glm::distance(Object().Position(), TargetPosition()) > MIN_DISTANCE_TO_TARGET;
    isExploded = false;
    Object().SetActive(true);
    AnnounceOwnShot();
    // The key has to be drawn before the announcement, which sends it.
    launchKey = ++*launches;
    AnnounceThreat(true);
}

void SACLOSMissile::Disactivate() {
    // A key of 0 means that no threat was announced, so a repeated call sends nothing. The key is
    // cleared after the event because the event carries it.
    if (launchKey != 0) AnnounceThreat(false);
    launchKey = 0;
    Shell::Disactivate();
}

/// Each client hears of its own copy of the missile.
void SACLOSMissile::AnnounceThreat(bool isFlying) const {
    Dispatcher::Send(EventId::ShellStateChanged,
                     EventInfo_BIIII(isFlying, victimId, ownerId, static_cast<int>(shellType), launchKey));
}

Vector3 SACLOSMissile::TargetPosition() {
    if (target) lastTargetPosition = target->Object().PointToWorld(aimPointLocalToTarget);
    return lastTargetPosition;
}

void SACLOSMissile::OnPhysicsStep() {
    if (isExploded) return;
    Steer();
    const Touch touch = CheckHitting();
    if (touch == Touch::Target) SendDamage();
    if (touch != Touch::Nothing || CheckOutOfMap())
        Explosion(Object().Position(), touch == Touch::Target, target.Get());
}

void SACLOSMissile::Steer() {
    SceneObject& missile = Object();
    const Vector3 aim = TargetPosition();
    const float distance = glm::distance(missile.Position(), aim);
    // Progress compares the metres flown with the metres left, so a straight flight reaches 1
    // about halfway. With the default values, 20 m flown and 40 m left give 0.5, hence 35 m/s and
    // 100 degrees a second.
    const float flightProgress = distance > 0 ? Clamp01(flightDistance / distance) : 1;
    targetIsAvailable = targetIsAvailable && target && target->IsAvailable();

    Vector3 step = FORWARD * (Lerp(minSpeed, maxSpeed, flightProgress) * Time::FixedDelta());
    if (targetIsAvailable) {
        const bool startsStraight = isLongShot && flightDistance < accelerationDistance;
        const Vector3 direction =
            startsStraight || distance == 0 ? missile.Forward() : (aim - missile.Position()) / distance;
        // A step that would end farther from the aim point than it began is replaced by one as
        // long as the remaining distance: 0.3 m short of it, a 1 m step would end 0.7 m beyond and
        // becomes 0.3 m.
        const bool overshoots = glm::distance(missile.Position() + missile.DirectionToWorld(step), aim) > distance;
        if (overshoots) step = missile.DirectionToLocal(direction * distance);

        const Quaternion look = LookRotation(direction);
        const float turn = Lerp(rotationMinSpeed, rotationMaxSpeed, flightProgress) * Time::FixedDelta();
        missile.SetRotation(isLongShot ? RotateTowards(missile.Rotation(), look, turn) : look);
    }
    missile.Translate(step); // worked out before the turn, taken after it
    flightDistance += glm::length(step);
}

SACLOSMissile::Touch SACLOSMissile::CheckHitting() {
    const Vector3 position = Object().Position();
    // Other players share a layer, so the mask of one's missile may leave out the other.
    if (targetIsAvailable && glm::distance(position, TargetPosition()) < HITTING_DISTANCE) return Touch::Target;

    const auto touched = Physics::OverlapSphere(position, HITTING_DISTANCE, hitMask, Triggers::Ignore);
    if (touched.empty()) return Touch::Nothing;
    const auto isOfTarget = [&](const Collider* collider) {
        return target && collider->Object().GetAbove<VehicleController>() == target.Get();
    };
    // The target wins over obstacles touched in the same step, so brushing a wall beside it does
    // not cost the hit.
    return std::ranges::any_of(touched, isOfTarget) ? Touch::Target : Touch::Obstacle;
}

// Needs a live target, which both ways to Touch::Target have checked in the same step.
void SACLOSMissile::SendDamage() const {
    if (!IsLocal()) return;
    DamageMessage{victimId, target->CalcDamage(Damage, false), ownerId, shellType}.SendAtOnce(*target);
}

// Measures from the aim point, not from the place of launch.
bool SACLOSMissile::CheckOutOfMap() { return glm::distance(Object().Position(), TargetPosition()) > maxDistance; }

} // namespace game
