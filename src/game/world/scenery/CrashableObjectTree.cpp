/*
 * Fells a tree or pole by giving its object a rigid body at the moment of the crash and pushing it
 * near the top, while a routine waits to switch the trunk off. Restoring stops that routine,
 * removes the body and returns the trunk to the pose saved before the push.
 */
#include "game/world/scenery/CrashableObjectTree.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/random/Random.h"
#include "engine/render/Renderer.h"

namespace game {

using namespace engine;

void CrashableObjectTree::OnCreated() {
    // CrashItself adds the body, so the piece has to start without one.
    if (auto* redundant = Object().Get<RigidBody>()) {
        Log::Error("Redundant Rigidbody! Deleting it... Path: '{}'.", Path());
        Destroy(*redundant);
    }
    renderer = Object().GetBelow<Renderer>();
    CrashableObjectBase::OnCreated();
}

void CrashableObjectTree::CrashItself(Collider* collider) {
    const bool showsEffects = IsNeedPlayEffects();
    // The stump goes beside the trunk and not below it, or it would tip over and vanish with it.
    if (stump) remains.Show(*stump, Object().Parent());
    trunkHidingRoutine.Stop();
    trunkHidingRoutine = Start(TrunkHiding());

    // The pose is saved before the body exists, since physics moves the trunk from then on.
    standingPosition = Object().Position();
    standingRotation = Object().Rotation();
    rigidbody = &Object().Add<RigidBody>();
    rigidbody->detection = RigidBody::Detection::ContinuousDynamic;
    Push(collider);

    PlayCrashSound();
    if (showsEffects) PlayCrashEffects();
    for (const Ref<SceneObject>& object : objectsToHide) {
        if (object) {
            object->SetActive(false);
        } else {
            Log::Warning("Missing objectToHide reference! Path: '{}'.", Path());
        }
    }
    for (const Ref<Component>& component : componentsToActivate) {
        if (component) {
            component->SetEnabled(true);
        } else {
            Log::Warning("Missing componentToActivate reference! Path: '{}'.", Path());
        }
    }
}

void CrashableObjectTree::Push(const Collider* collider) {
    // Only the horizontal part counts: a cause at (3, 1, 0) and a tree at the origin give (-3, -1,
    // 0), which becomes (-1, 0, 0).
    const auto level = [](const Vector3& way) { return Normalized(ProjectOnPlane(way, UP)); };
    Vector3 direction = collider ? level(Object().Position() - collider->Object().Position()) : Vector3(0);
    // A shot names the tree's own collider, which tells no side.
    if (direction == Vector3(0)) direction = level(Random::UnitVector());
    // The force acts at the upper corner of the renderer's bounds, where it has the leverage to
    // tip the trunk over.
    rigidbody->AddForceAt(direction * Random::Range(ADDITIONAL_FORCE_AMOUNT_MIN, ADDITIONAL_FORCE_AMOUNT_MAX),
                          renderer ? renderer->WorldBounds().Max() : Object().Position());
}

Routine CrashableObjectTree::TrunkHiding() {
    co_yield Seconds(TRUNK_HIDING_DURATION);
    Object().SetActive(false);
}

void CrashableObjectTree::RestoreItself() {
    // A routine still waiting would switch the restored tree off again.
    trunkHidingRoutine.Stop();
    if (rigidbody) {
        rigidbody->isKinematic = true; // for the rest of this frame
        Destroy(rigidbody);
        Object().SetPosition(standingPosition);
        Object().SetRotation(standingRotation);
    }
    remains.PutBack();
    Object().SetActive(true);
}

} // namespace game
