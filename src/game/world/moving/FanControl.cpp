/*
 * Spins the first child and, if a template is set, adds its particles at the object's origin,
 * turned as the child is at the start.
 */
#include "game/world/moving/FanControl.h"

#include "engine/content/Content.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/math/Vectors.h"

namespace game {

using namespace engine;

void FanControl::OnStarted() {
    // Without a child, neither the spin nor the particles come about.
    if (Object().ChildCount() == 0) return;
    child = Object().Child(0);
    if (!particleSystemTemplate) return;
    SceneObject& particles = Content::Instantiate(*particleSystemTemplate, &Object());
    particles.SetLocalPosition(Vector3(0));
    particles.SetLocalRotation(child->LocalRotation());
}

void FanControl::OnFrame() {
    if (child) child->Rotate({speed * Time::Delta(), 0, 0});
}

} // namespace game
