/*
 * Lowers a part while the trigger holds visitors and raises it once they are gone. The trigger
 * calls only keep the list of visitors; OnFrame reads it and moves the part. A descent from the
 * top runs to the bottom even if the trigger empties on the way.
 */
#include "game/world/moving/DescendingObject.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/math/Rotations.h"
#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

void DescendingObject::OnCreated() {
    startPosition = moveablePart->Position();
    if (auto* renderer = moveablePart->Get<Renderer>()) height = renderer->WorldBounds().Size().y;
}

void DescendingObject::OnTriggerEntered(Collider& other) {
    const SceneObject* assembly = Object().Parent();
    // Colliders below the same parent don't count, or the assembly could hold its own part down.
    if (other.Body() && !(assembly && other.Object().IsBelow(*assembly))) visitors.emplace_back(&other);
}

void DescendingObject::OnTriggerLeft(Collider& other) { std::erase(visitors, &other); }

void DescendingObject::OnFrame() {
    // This comes before the two tests, so that a destroyed or stopped collider can't keep the part
    // below.
    std::erase_if(visitors, [](const Ref<Collider>& visitor) { return !visitor || !visitor->IsRunning(); });
    if (IsNeedHiding()) Sink();
    if (IsNeedShowing() && MovePartTo(startPosition)) isHidden = false;
}

void DescendingObject::Sink() {
    // A part 2 metres high with a ratio of 0.7 sinks by 1.4 metres.
    isHidingStarted = !MovePartTo(startPosition - moveablePart->Up() * (height * hidingRatio));
    if (isHidingStarted) {
        isEffectPlayed = false;
        return;
    }
    isHidden = true;
    // Sink runs on in every frame while a visitor stays, so the flag limits the effect to one for
    // each arrival.
    if (std::exchange(isEffectPlayed, true)) return;
    const SceneObject& point = particleEffectPoint ? *particleEffectPoint : Object();
    EffectPoolDispatcher::GetFromPool(particleEffectTemplate, point.Position(), NO_ROTATION);
}

bool DescendingObject::MovePartTo(const Vector3& destination) {
    const Vector3 position = MoveTowards(moveablePart->Position(), destination, hidingSpeed * Time::Delta());
    moveablePart->SetPosition(position);
    return position == destination;
}

} // namespace game
