/*
 * Turns the children of an object into breakable pieces when SetCrash is raised. Each child gets a
 * component that replaces its material, a trigger box that sets this component off, and an empty
 * object that marks where the effects appear.
 */
#include "game/world/scenery/SetCrashBuild.h"

#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/MeshRenderer.h"
#include "game/world/scenery/Breakable.h"
#include "game/world/scenery/CrashableMaterialReplace.h"

namespace game {

using namespace engine;

void SetCrashBuild::OnFrame() {
    // Reading and clearing the flag in one step makes one raise do the work once; a repeat would
    // add a second set of parts to each child.
    if (!std::exchange(SetCrash, false)) return;
    for (SceneObject* child : Object().Children()) MakeCrashable(*child);
}

void SetCrashBuild::MakeCrashable(SceneObject& child) const {
    const auto addBelow = [&](const char* name) -> SceneObject& {
        SceneObject& added = App::Current().Create(name);
        added.SetParent(&child);
        added.SetLocalPosition(Vector3(0));
        return added;
    };
    auto& crashable = child.Add<CrashableMaterialReplace>();
    crashable.crashMaterial = crashMaterialSet;
    crashable.particleTemplates = particleTemplatesSet;

    SceneObject& trigger = addBelow("trigger");
    auto& box = trigger.Add<BoxCollider>();
    box.SetTrigger(true);
    // Without a mesh renderer the box keeps the size it was created with.
    if (auto* mesh = child.Get<MeshRenderer>()) box.SetSize(mesh->WorldBounds().Size());
    trigger.Add<CrashTriggerCollision>().crashableObjects = {child.Get<CrashableObjectBase>()};
    crashable.effectPoint = &addBelow("effect_point");
}

} // namespace game
