/*
 * Moves the mesh every frame towards one of two poses, chosen by comparing the spaceship's
 * acceleration progress with a threshold.
 */
#include "game/vehicles/flight/parts/MovingPart.h"

#include "engine/math/Rotations.h"
#include "engine/math/Vectors.h"
#include "game/vehicles/flight/SpaceshipController.h"

namespace game {

using namespace engine;

void MovingPart::OnCreated() { flightController = Object().GetAbove<SpaceshipController>(); }

void MovingPart::OnFrame() {
    if (!flightController || !flightController->IsInitialized()) return;
    const SceneObject& goal = flightController->AccelerationProgress() > parentAccelerationThreshold ? *to : *from;
    // Scaled to the frame: a speed of 0.1 with steps of 0.02 s and a frame of 0.01 s gives 0.05.
    const float share = speed / Time::FixedDelta() * Time::Delta();
    mesh->SetLocalPosition(Lerp(mesh->LocalPosition(), goal.LocalPosition(), share));
    mesh->SetLocalRotation(Nlerp(mesh->LocalRotation(), goal.LocalRotation(), share));
}

} // namespace game
