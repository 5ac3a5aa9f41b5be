/*
 * Moves a drone by moving its parent. `Activate()` turns the hierarchy round, `UpdateMover()`
 * follows the owner each frame for as long as he exists, and `Disactivate()` restores the first
 * order.
 */
#include "game/weapons/drones/BattleTurretMover.h"

#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "game/core/scene/RootForObjectGroups.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void BaseComponentBattleTurretMover::Activate(VehicleController& newTarget, SceneObject& newObjectForMove) {
    target = &newTarget;
    objectForMove = &newObjectForMove;
    startParent = Object().Parent();
    // The mover leaves the drone before the drone is hung under it; otherwise each would be the
    // other's parent.
    Object().SetParent(RootForObjectGroups::GetRootForObjectInObjectGroup(ObjectGroupType::Mover));
    objectForMove->SetParent(&Object());
    isActive = true;
}

void BaseComponentBattleTurretMover::UpdateMover() {
    if (isActive && target) Move();
}

void BaseComponentBattleTurretMover::Disactivate() {
    // A second call, or one without `Activate()`, ends here and leaves the parents alone.
    if (!std::exchange(isActive, false)) return;
    objectForMove->SetParent(nullptr);
    Object().SetParent(startParent.Get());
}

void ComponentBattleTurretMover::Move() {
    const Vector3 place = target->PositionForDrone();
    const float distance = glm::distance(Object().Position(), place);
    // With the default fields and a speed parameter of 100, a gap of 5 m gives 5 m/s. A gap of 12
    // m gives a single step of 12 - 8 = 4 m, which leaves 8 m to be flown normally.
    const float step = distance < maxDistance ? target->MaxSpeedPure() / 100 *
                                                    Lerp(minSpeed, maxSpeed, distance / maxDistance) * Time::Delta()
                                              : distance - PERCENT_OF_MAX_DISTANCE_AFTER_TELEPORT * maxDistance;
    Object().SetPosition(MoveTowards(Object().Position(), place, step));
}

} // namespace game
