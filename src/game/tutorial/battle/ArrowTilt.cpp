/*
 * Turns an arrow towards its goal as seen from the camera and tilts the result by a fixed angle.
 */
#include "game/tutorial/battle/ArrowTilt.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Rotations.h"
#include "game/battle/flow/BattleController.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void ArrowTilt::OnLateFrame() {
    const VehicleController* own = BattleController::MyVehicle();
    if (!own) return;
    // The arrow has to hang two levels below the object that supplies the camera's rotation.
    const Quaternion camera = Object().Parent()->Parent()->Rotation();
    const Vector3 way = Inverse(camera) * (goal - own->Object().Position());
    // Applied from the right: flat heading, tilt, camera. A way of (3, 5, 4) in camera space is
    // flattened to (3, 0, 4).
    Object().SetRotation(camera * AngleAxis(-degrees, RIGHT) * LookRotation({way.x, 0, way.z}));
}

} // namespace game
