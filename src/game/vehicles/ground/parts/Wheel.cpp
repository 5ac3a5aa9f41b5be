/*
 * Makes a visible wheel follow the ground by a ray cast from its rest position. OnCreated finds
 * the vehicle, measures the wheel and builds the wrappers; the rest relies on what it stored. Each
 * frame SuspensionPerfomance chooses how much work is done, Probe records the hit and two flags,
 * and the wheel and its track joint may then move. The hit queries only read that record, so they
 * are as old as the last probe. Steering is apart from this and turns a wrapper, not the wheel
 * itself.
 */
#include "game/vehicles/ground/parts/Wheel.h"

#include "engine/core/App.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/math/Angles.h"
#include "engine/math/Rotations.h"
#include "engine/math/Scalars.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/MeshRenderer.h"
#include "game/battle/flow/BattleController.h"
#include "game/data/GraphicsLevel.h"
#include "game/data/options/GameFacts.h"
#include "game/hangar/settings/Settings.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void Wheel::OnCreated() {
    vehicle = Object().GetAbove<VehicleController>();
    if (!vehicle) return SetEnabled(false); // on show somewhere, without a driver
    // Half the height of the bounds: a wheel 0.8 m high gets 0.4. Without a renderer
    // DEFAULT_RADIUS stays.
    if (auto* renderer = Object().GetBelow<MeshRenderer>()) radius = renderer->WorldBounds().Size().y / 2;
    if (SceneObject* joint = FindTrackJoint()) caterpillarJointWrapper = &Wrap(*joint, JOINT_WRAPPER_PREFIX);
    if (CheckMode(Mode::Turning)) steeringWrapper = &Wrap(Object(), STEERING_WRAPPER_PREFIX);
    rootTransform = useMyTransform ? &Object() : &vehicle->Object();
    // Kept in the root's space, so the rest position moves with the vehicle but not with the
    // wheel's own travel. With useMyTransform the root is the wheel itself, and its rest is
    // wherever it is now.
    initialCenterLocalToParent = rootTransform->PointToLocal(Object().Position());
}

SceneObject* Wheel::FindTrackJoint() const {
    const SceneObject* joints = vehicle->Object().Child(SUSPENSION_JOINTS_PATH);
    if (!joints) return nullptr;
    const auto distanceOf = [&](const SceneObject& joint) {
        return glm::distance(joint.Position(), Object().Position());
    };
    SceneObject* nearest = nullptr;
    for (SceneObject* joint : joints->Children()) {
        const std::string& name = joint->name;
        // Wrappers made by other wheels stand among the joints and may end in a digit as well, so
        // the prefix must be tested too.
        if (name.empty() || name.starts_with(JOINT_WRAPPER_PREFIX) || name.back() < '0' || name.back() > '9') continue;
        if (!nearest || distanceOf(*joint) < distanceOf(*nearest)) nearest = joint;
    }
    return nearest;
}

/// A new parent for the part, at this wheel's place.
SceneObject& Wheel::Wrap(SceneObject& part, std::string_view prefix) const {
    SceneObject& wrapper = HomeApp().Create(std::string(prefix) + part.name, part.Parent());
    // The wrapper is placed before the part goes under it, as moving it later would carry the part
    // along. Standing at the wheel's centre, it also turns the part about that point.
    wrapper.SetPosition(Object().Position());
    wrapper.SetRotation(Object().Rotation());
    part.SetParent(&wrapper);
    return wrapper;
}

// ---- The ground

Vector3 Wheel::InitialCenter() const { return rootTransform->PointToWorld(initialCenterLocalToParent); }
// Not by its own up, which goes round with it.
Vector3 Wheel::WheelEndPoint() const { return InitialCenter() - rootTransform->Up() * radius; }

Wheel::SuspensionPerfomanceType Wheel::SuspensionPerfomance() const {
    using enum SuspensionPerfomanceType;
    if (!vehicle->IsMine()) return None;
    // This is tested first, so at this quality the main vehicle casts rays even when
    // raycastEnabled is off.
    if (Settings::GraphicsLevel() >= GraphicsLevel::ultraQuality && vehicle->IsMain()) return RaycastAndAnimation;
    return raycastEnabled ? RaycastOnly : None;
}

void Wheel::OnFrame() {
    const SuspensionPerfomanceType work = SuspensionPerfomance();
    // Leaving here skips the probe, so the hit and both flags keep their last values.
    if (GameFacts::IsGame(Game::Polvrek) || work == SuspensionPerfomanceType::None) return;
    const Vector3 targetPosition = Probe();
    if (work != SuspensionPerfomanceType::RaycastAndAnimation || useMyTransform) return;
    Object().SetPosition(Lerp(Object().Position(), targetPosition, dampSmoothing * Time::Delta()));
    if (caterpillarJointWrapper) caterpillarJointWrapper->SetPosition(Object().Position());
}

Vector3 Wheel::Probe() {
    const Vector3 up = rootTransform->Up();
    // The ray starts from the rest position, not from the moved wheel, so the result does not feed
    // back into the next probe. With the default sizes it is 0.33 + 0.8 + 0.065 = 1.195 m long.
    const auto found = Physics::RayCast(InitialCenter(), -up, CalulateRayCastLenght(), vehicle->HitExceptSelfLayer);
    // A miss keeps the old hit, so its point and normal count only while the flags are true.
    if (found) hit = *found;
    isHitGround = found && LayerMask(BattleController::TerrainLayerMask()).Has(hit.collider->Object().Layer());
    // The default limit is 0.15 + 0.33 + 0.065 = 0.545 m. Terrain at 0.9 m is therefore hit but
    // not touched.
    isTouchedSomething = found && hit.distance <= suspensionLength + radius + trackThickness;
    // A hit at 0.5 m puts the centre 0.5 - 0.395 = 0.105 m below its rest. At the limit both
    // branches give 0.15 m, so the wheel does not jump when it loses contact.
    return isTouchedSomething ? hit.point + up * (radius + trackThickness) : InitialCenter() - up * suspensionLength;
}

bool Wheel::TryGetGroundTouchHit(Vector3& hitPoint, Vector3& hitNormal) {
    hitPoint = hit.point;
    hitNormal = hit.normal;
    return isHitGround && isTouchedSomething;
}

bool Wheel::CheckHitBetweenOtherWheel(const Wheel& other) const {
    // A wheel without a vehicle has no root, and WheelEndPoint would need one.
    return raycastEnabled && other.raycastEnabled && rootTransform && other.rootTransform &&
           Physics::LineCast(WheelEndPoint(), other.WheelEndPoint(), BattleController::TerrainLayerMask());
}

bool WheelExtensions::CheckHits(std::span<const Ref<Wheel>> wheels, bool needCheckBetweenWheels) {
    if (std::ranges::any_of(wheels, [](const Ref<Wheel>& wheel) { return wheel->IsHitGround(); })) return true;
    if (!needCheckBetweenWheels) return false;
    // Each pair is tried both ways, so four wheels may cost 12 line casts; the cheap flags are
    // asked first.
    for (const Ref<Wheel>& from : wheels) {
        for (const Ref<Wheel>& to : wheels) {
            if (from != to && from->CheckHitBetweenOtherWheel(*to)) return true;
        }
    }
    return false;
}

// ---- Steering

void Wheel::Turn(float value) {
    if (!vehicle || std::abs(value - storedTurnValue) <= 0.01f) return;
    currentTurnValue = vehicle->IsMain() ? value : MoveTowards(currentTurnValue, value, SMOOTHING);
    storedTurnValue = value;
    if (!steeringWrapper) return;
    // The clamp keeps asin within its domain, outside which it gives NaN. A value of 0.5 gives 30
    // degrees, times 7/18 about 11.7.
    const float degrees = std::asin(std::clamp(currentTurnValue, -1.f, 1.f)) * DEGREES_PER_RADIAN * STEERING_RATIO;
    steeringWrapper->SetLocalAngles({0, degrees, 0});
}

// ---- Smart wheels

void SmartWheelZP::CalculateMutationLevel(float timeWithoutGroundContact) {
    mutationLevel = mutationOverTimeWithoutGroun(timeWithoutGroundContact);
}

float SmartWheelZP::CalulateRayCastLenght() const {
    // A level of 0.5 halves the ray and 0 leaves it no length. Outside 0 to 1 the full length is
    // used.
    if (mutationLevel >= 0 && mutationLevel <= 1) return Wheel::CalulateRayCastLenght() * mutationLevel;
    Log::Error("Uncorrect mutation curve in {}", Object().name);
    return Wheel::CalulateRayCastLenght();
}

void SmartWheelZPExtensions::ReloadMutationLevel(std::span<const Ref<SmartWheelZP>> wheels,
                                                 float timeWithoutGroundContact) {
    for (const Ref<SmartWheelZP>& wheel : wheels) wheel->CalculateMutationLevel(timeWithoutGroundContact);
}

} // namespace game
