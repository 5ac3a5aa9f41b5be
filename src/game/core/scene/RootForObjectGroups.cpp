/*
 * Registers the scene's one holder of group parents and picks the parent for a spawned object by
 * its group type.
 */
#include "game/core/scene/RootForObjectGroups.h"

#include "engine/core/Log.h"

namespace game {

using namespace engine;

void RootForObjectGroups::OnCreated() {
    // ClaimInstance has already switched the object off when it returns false; only the message is
    // left to do.
    if (!ClaimInstance()) Log::Error("The scene has a second RootForObjectGroups: '{}' is switched off", Object().name);
}

void RootForObjectGroups::OnDestroyed() { ReleaseInstance(); }

SceneObject* RootForObjectGroups::GetRootForObjectInObjectGroup(ObjectGroupType objectGroupType) {
    const RootForObjectGroups* root = (*instance).Get();
    if (!root) return nullptr;
    Ref<SceneObject> group;
    if (objectGroupType == ObjectGroupType::Shell) group = root->RootForObjectsOfTypeShell;
    if (objectGroupType == ObjectGroupType::Mover) group = root->RootForObjectsOfTypeMover;
    if (objectGroupType == ObjectGroupType::RobotHierarchy) group = root->RootForObjectsOfTypeRobotHierarchy;
    // Standart, and a group whose own parent isn't set, end up at the standard parent, which may
    // itself be null.
    return group ? group.Get() : root->RootForObjectsOfTypeStandart.Get();
}

} // namespace game
