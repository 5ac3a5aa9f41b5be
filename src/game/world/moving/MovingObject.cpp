/*
 * Moves and turns its object in each frame, while two separate timers choose the direction and the
 * rotation to turn towards. With random directions off, the timers change nothing.
 */
#include "game/world/moving/MovingObject.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/math/Rotations.h"
#include "engine/random/Random.h"

namespace game {

using namespace engine;

void MovingObject::OnStarted() {
    // Starting from the present rotation keeps an object that doesn't wander from turning at all.
    targetRotation = Object().LocalRotation();
    Every(0, changeDirectionSeconds, On<&MovingObject::ChangeDirection>(this));
    Every(0, changeRotationSeconds, On<&MovingObject::ChangeRotation>(this));
}

void MovingObject::OnFrame() {
    // The direction is in the object's own axes, so its path bends as it turns.
    Object().Translate(direction * (speed * Time::Delta()));
    Object().SetLocalRotation(RotateTowards(Object().LocalRotation(), targetRotation, rotationSpeed * Time::Delta()));
}

void MovingObject::ChangeDirection() {
    if (!randomDirectionEnabled) return;
    direction = Random::UnitVector();
    // Flattening shortens the vector; normalizing it again keeps the speed the same.
    if (!verticalDirectionEnabled) direction = Normalized(ProjectOnPlane(direction, UP));
}

void MovingObject::ChangeRotation() {
    if (randomDirectionEnabled) targetRotation = LookRotation(Random::UnitVector());
}

} // namespace game
