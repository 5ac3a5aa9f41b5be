/*
 * Carries its object after a target: SetTarget stores the current offset in the target's local
 * space, and Move turns it back into a world position every late frame.
 */
#include "game/world/effects/EffectMover.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Rotations.h"

namespace game {

using namespace engine;

void EffectMover::SetTarget(SceneObject* newTarget, bool keepRotationOfTarget) {
    target = newTarget;
    needKeepRotationOfTarget = keepRotationOfTarget;
    // Measured from where the object is now, so place it before setting the target.
    localPositionToTarget = newTarget ? newTarget->PointToLocal(Object().Position()) : Vector3(0);
}

void EffectMover::SetPointForLook(const Vector3& point) {
    pointForLook = point;
    needLookInPoint = true;
}

void EffectMover::Move() {
    if (!target) return;
    const Vector3 position = target->PointToWorld(localPositionToTarget);
    Object().SetPosition(position);
    // A look point takes precedence over the target's rotation.
    if (needLookInPoint) {
        Object().SetRotation(LookRotation(pointForLook - position));
    } else if (needKeepRotationOfTarget) {
        Object().SetRotation(target->Rotation());
    }
}

} // namespace game
