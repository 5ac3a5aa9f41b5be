/*
 * Moves an object between its mount in the robot and a shared root outside it. OnCreated must run
 * while the object still hangs on the robot, because GoToHardPointInHierarchy restores what it
 * records there.
 */
#include "game/vehicles/robot/ComponentStandartRobotLogicHierarchy.h"

#include "game/battle/camera/BattleCamera.h"
#include "game/core/scene/RootForObjectGroups.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void ComponentStandartRobotLogicHierarchy::OnCreated() {
    OwnerVehicleController = transformForPositionSynchronisation->Get<VehicleController>();
    StartParentInRobotHierarchy = Object().Parent();
    StartLocalPosition = Object().LocalPosition();
    StartRotation = Object().Rotation();
}

void ComponentStandartRobotLogicHierarchy::GoToFreeRotation() {
    isFree = true;
    Object().SetParent(RootForObjectGroups::GetRootForObjectInObjectGroup(ObjectGroupType::RobotHierarchy));
}

void ComponentStandartRobotLogicHierarchy::GoToHardPointInHierarchy() {
    isFree = false;
    // The parent comes first, since the local position is counted from it; the rotation is a world
    // one.
    Object().SetParent(StartParentInRobotHierarchy.Get());
    Object().SetLocalPosition(StartLocalPosition);
    Object().SetRotation(StartRotation);
}

} // namespace game
