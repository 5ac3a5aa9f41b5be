/*
 * Probes the ground under both ends of a foot and turns it only while exactly one end rests.
 */
#include "game/vehicles/robot/LegAnkleController.h"

#include "engine/core/Time.h"
#include "engine/physics/Physics.h"

namespace game {

using namespace engine;

void LegAnkleController::OnFrame() {
    const bool frontRests = Rests(*CheckPointFront);
    if (frontRests == Rests(*CheckPointBack)) return;
    Object().Rotate({0, 0, (frontRests ? -RotateSpeed : RotateSpeed) * Time::Delta()});
}

bool LegAnkleController::Rests(const Transform& point) const {
    // Starting above the point lets ground that the foot has sunk into still be hit.
    const Vector3 start = point.Position() + UP_DISTANCE_FOR_CHECK * UP;
    return Physics::RayCast(start, -UP, CheckDistance + UP_DISTANCE_FOR_CHECK, CheckLayer).has_value();
}

} // namespace game
