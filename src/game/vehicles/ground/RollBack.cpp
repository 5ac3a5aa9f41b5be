#include "game/vehicles/ground/RollBack.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/RigidBody.h"

namespace game {

using namespace engine;

bool RollBack(RigidBody& vehicle) {
    constexpr float LEAST_UP = 0.5f; // steeper than anything that can be climbed
    constexpr float SPEED = 2;       // radians a second
    const Vector3 up = vehicle.Object().Up();
    if (up.y >= LEAST_UP) return false;
    const Vector3 axis = glm::cross(up, UP);
    const bool isOnItsRoof = glm::length(axis) < 0.1f;
    vehicle.SetAngularVelocity(SPEED * (isOnItsRoof ? vehicle.Object().Forward() : Normalized(axis)));
    return true;
}

} // namespace game
