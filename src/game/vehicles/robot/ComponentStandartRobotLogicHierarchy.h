#pragma once
#include "game/vehicles/robot/BaseComponentLogicHierarchy.h"

namespace game {

class VehicleController;

/// While free it stays where its robot died, until the respawn, and ends with the robot.
class ComponentStandartRobotLogicHierarchy : public BaseComponentLogicHierarchy {
public:
    static constexpr int LATE_ORDER = -1000; ///< before the camera that hangs on it

    engine::Ref<engine::SceneObject> transformForPositionSynchronisation = engine::needed; ///< the robot's root

    void GoToFreeRotation() override;
    void GoToHardPointInHierarchy() override;
    void Synchronisation() override;

    void OnCreated() override;
    void OnLateFrame() override { Synchronisation(); }

    BOOST_DESCRIBE_CLASS(ComponentStandartRobotLogicHierarchy, (engine::Component),
                         (transformForPositionSynchronisation), (), ())

private:
    engine::Ref<VehicleController> OwnerVehicleController;
    engine::Ref<engine::SceneObject> StartParentInRobotHierarchy;
    glm::vec3 StartLocalPosition{};
    glm::quat StartRotation{1, 0, 0, 0}; ///< in the world
    bool isFree = false;
};

} // namespace game
