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
    Object().SetParent(StartParentInRobotHierarchy.Get());
    Object().SetLocalPosition(StartLocalPosition);
    Object().SetRotation(StartRotation);
}

void ComponentStandartRobotLogicHierarchy::Synchronisation() {
    if (!isFree) return;
    if (!transformForPositionSynchronisation) {
        // The camera belongs to the scene: it shows the final scoreboard, or the next robot after a reconnect.
        if (auto* camera = Object().GetBelow<BattleCamera>(true)) camera->Object().SetParent(nullptr);
        Destroy(Object());
    } else if (OwnerVehicleController && OwnerVehicleController->IsAvailable()) {
        Object().SetPosition(transformForPositionSynchronisation->Position());
    }
}

} // namespace game
