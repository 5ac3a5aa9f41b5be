/*
 * Turns the figure and sets its animation by the direction that Go has left, without changing its
 * position here.
 */
#include "app/ground/Walker.h"

#include "engine/core/App.h"
#include "engine/math/Rotations.h"

using namespace engine;

namespace ground {

void Walker::OnFrame() {
    const Vector3 level(direction.x, 0, direction.z);
    const float strength = std::min(glm::length(level), 1.0f);
    auto& animator = *Object().Get<Animator>();
    animator.SetBool("Walk", strength > 0.1f);
    // A weak push still steps at half speed: 0.3 gives 0.5 times haste.
    animator.SetFloat("Haste", haste * std::max(strength, 0.5f));
    if (strength > 0.1f) {
        const float step = turnSpeed * Time::Delta();
        Object().SetRotation(RotateTowards(Object().Rotation(), LookRotation(level), step));
    }
}

} // namespace ground
