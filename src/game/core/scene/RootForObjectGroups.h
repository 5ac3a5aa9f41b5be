#pragma once
#include "engine/core/SceneObject.h"
#include "engine/value/Enum.h"
#include "game/core/scene/Singleton.h"

namespace game {

ENUM(ObjectGroupType, int, Standart = 1, Shell = 2, Mover = 3, RobotHierarchy = 4)

/// The scene's parent objects for all that is spawned into it. One in a scene.
class RootForObjectGroups : public engine::Component, public Singleton<RootForObjectGroups, SecondCopy::IsSwitchedOff> {
public:
    /// Null without such a component: then objects stay where they are.
    static engine::SceneObject* GetRootForObjectInObjectGroup(ObjectGroupType objectGroupType);

    engine::Ref<engine::SceneObject> RootForObjectsOfTypeStandart; ///< also for groups without an object of their own
    engine::Ref<engine::SceneObject> RootForObjectsOfTypeShell;
    engine::Ref<engine::SceneObject> RootForObjectsOfTypeMover;
    engine::Ref<engine::SceneObject> RootForObjectsOfTypeRobotHierarchy;
    engine::Ref<engine::SceneObject> RootForObjectsOfTypeInterfaceIndicator; ///< not read

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(RootForObjectGroups, (engine::Component),
                         (RootForObjectsOfTypeStandart, RootForObjectsOfTypeShell, RootForObjectsOfTypeMover,
                          RootForObjectsOfTypeRobotHierarchy, RootForObjectsOfTypeInterfaceIndicator),
                         (), ())
};

} // namespace game
