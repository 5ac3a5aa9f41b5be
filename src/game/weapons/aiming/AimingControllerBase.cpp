/*
 * Runs one aiming pass: collects the candidates, lets the subclass choose in FindTarget, and
 * announces the choice. CheckVehZoneHit leaves its result in aimingHit and the three flags that
 * say who sees the target, and ApplyTarget reads aimingHit afterwards. So the last check that
 * FindTarget makes before it returns a vehicle must be the successful one for that vehicle. Events
 * go out only when the target changes, while the aim point is renewed in each pass.
 */
#include "game/weapons/aiming/AimingControllerBase.h"

#include "engine/physics/Physics.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/aiming/AimingCheckTools.h"
#include "game/weapons/shells/Shell.h"

namespace game {

using namespace engine;

namespace {

constexpr float NEAREST_AIM_POINT = 5;  ///< metres from the head; the hands would cross for a nearer one
constexpr float HAND_RAY_EXCESS = 0.1f; ///< metres beyond the aim point, which lies on the target's surface

} // namespace

// The owner is asked for its shot points, angle limit and hit mask here, once, so its weapons have
// to be in place before.
AimingControllerBase::AimingControllerBase(VehicleController& owner)
    : owner(owner),
      shotPointMain(owner.ShotPoint()),
      shotPointRight(owner.WeaponInRightHandShotPoint()),
      shotPointLeft(owner.WeaponInLeftHandShotPoint()),
      maxShootAngleCos(owner.MaxShootAngleCos),
      hitMask(owner.HitMask()) {
    checkedVehiclesMainVertical.reserve(MAX_TARGETS_QUANTITY_ON_MAP);
}

void AimingControllerBase::Aiming() {
    // Without a main shot point the pass is left out as a whole, and the last target and aim point
    // stay.
    if (!shotPointMain) return;
    CollectAimedVehicles();
    ApplyTarget(FindTarget());
}

void AimingControllerBase::SetTarget(VehicleController* newTarget) {
    target = newTarget;
    // The id is kept beside the reference so that the loss can still be announced when the vehicle
    // itself is gone.
    targetId = newTarget ? std::optional(newTarget->PlayerId()) : std::nullopt;
}

bool AimingControllerBase::CheckCenterAndTop(const CheckedVehicle& candidate, AimingAreaInInterface area) {
    // Stops at the first zone that can be hit. Top is tried only after Center has failed, so
    // aimingHit belongs to the zone that succeeded.
    return std::ranges::any_of(std::array{BoundsVertZone::Center, BoundsVertZone::Top}, [&](BoundsVertZone zone) {
        return CheckVehZoneHit(candidate, candidate.GetPointForAimingByZone(zone), area, zone);
    });
}

bool AimingControllerBase::CheckVehZoneHit(const CheckedVehicle& candidate, const Vector3& pointForAiming,
                                           AimingAreaInInterface area, BoundsVertZone zone) {
    // Cleared before the early returns, so a candidate that fails does not keep the result of the
    // one before it.
    ForgetWhoSees();
    aimingHit = {};
    const Vector3 direction = Normalized(pointForAiming - headPosition);
    // A larger cosine is a smaller angle: with a limit of 0.9, points up to about 26 degrees off
    // the gun's direction pass. This comes before the rays, which cost more.
    if (glm::dot(direction, headForward) < maxShootAngleCos) return false;
    if (!AdditionalVehZoneHitChecks(*candidate.vehicle, pointForAiming, area)) return false;

    // Each pair of vehicle and zone has its own lines for the head and both hands, made at first
    // use.
    SightLines& lines = sightLines[{candidate.vehicle->PlayerId(), zone}];
    const auto head = lines.head.CastAt(candidate, headPosition, direction, owner.MaxAimDistance(), hitMask);
    isHeadSeeTarget = head.has_value();
    // The hands aim at the spot the head's ray has struck, so that their shots meet there; if the
    // head sees nothing, they try the zone's own point.
    const Vector3 aimPoint = isHeadSeeTarget ? head->point : pointForAiming;
    const auto right = HitFromHand(shotPointRight, lines.right, candidate, aimPoint);
    const auto left = HitFromHand(shotPointLeft, lines.left, candidate, aimPoint);
    isRightHandSeeTarget = right.has_value();
    isLeftHendSeeTarget = left.has_value();
    // A clear view from the head is not enough, since the shells leave from the hands. The other
    // way round, one hand that hits is enough even if the head is covered.
    if (!right && !left) return false;

    aimingHit = isHeadSeeTarget ? *head : right ? *right : *left;
    // Only the point is replaced; the rest of the hit stays. A hit 3 metres from the head gives
    // way to the zone's point.
    if (glm::distance(aimingHit.point, headPosition) < NEAREST_AIM_POINT) aimingHit.point = pointForAiming;
    return true;
}

std::optional<RayHit> AimingControllerBase::HitFromHand(const Ref<SceneObject>& hand, SightLine& line,
                                                        const CheckedVehicle& candidate,
                                                        const Vector3& aimPoint) const {
    if (!hand) return {};
    const Vector3 way = aimPoint - hand->Position();
    auto hit = line.CastAt(candidate, hand->Position(), Normalized(way), glm::length(way) + HAND_RAY_EXCESS, hitMask);
    // The ray alone would miss a wall that the barrel already sticks through. The target and the
    // owner are left out, as their own colliders must not block the shot.
    if (!hit || AimingCheckTools::IsShotPointInsideSomeOtherCollider(*hand, owner, hitMask,
                                                                     {&candidate.vehicle->Object(), &owner.Object()})) {
        return {};
    }
    return hit;
}

bool AimingControllerBase::IsPointInsideSomeOtherCollider(const SceneObject& point,
                                                          const SceneObject& targetTransform) const {
    const SceneObject* ignored[] = {&owner.Object(), &targetTransform};
    // Both ends are the same point, so this tests a sphere of the shell's radius.
    return Physics::CheckCapsule(point.Position(), point.Position(), Shell::GetShellRadius(), hitMask, Triggers::Hit,
                                 ignored);
}

void AimingControllerBase::ApplyTarget(VehicleController* newTarget) {
    if (newTarget) {
        hitInTargetPosition = aimingHit.point;
    } else {
        // With no target the aim point lies straight ahead, so that shots without a target have a
        // place to meet too.
        hitInTargetPosition = headPosition + headForward * BLIND_SHOTS_TRAJECTORY_DISTANCE_FOR_INTERSECTION;
        ForgetWhoSees();
    }
    if (newTarget && owner.IsMain()) newTarget->SetIsMarked(true); // each time: it can't be marked while it is set up
    // Nothing to announce if the target is the same or there was none before. The second case asks
    // the id, not the reference, which may be empty already while the loss is still to be sent.
    if (newTarget ? target == newTarget : !targetId) return;

    // Has to come before SetTarget, which overwrites the reference to the old vehicle.
    if (target && owner.IsMain()) target->SetIsMarked(false);
    // Copied, because SetTarget clears targetId. The loss is sent before the gain, and with the
    // target already empty: a change from player 4 to player 7 sends 4 with false, then 7 with
    // true.
    if (const std::optional<int> lostId = targetId) {
        SetTarget(nullptr);
        Dispatcher::Send(EventId::TargetAimed, EventInfo_IIB(owner.PlayerId(), *lostId, false));
    }
    SetTarget(newTarget);
    if (newTarget) Dispatcher::Send(EventId::TargetAimed, EventInfo_IIB(owner.PlayerId(), newTarget->PlayerId(), true));
}

} // namespace game
