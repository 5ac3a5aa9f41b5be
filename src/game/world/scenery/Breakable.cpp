/*
 * Finds the trigger that belongs to a collider and passes a crash on to the pieces listed in it,
 * logging empty references and carrying on with the rest.
 */
#include "game/world/scenery/Breakable.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"

namespace game {

using namespace engine;

CrashTriggerBase* CrashTriggerBase::Of(const Collider& collider) {
    const SceneObject* parent = collider.Object().Parent();
    // A collider whose object has no parent belongs to no trigger.
    return parent ? parent->GetBelow<CrashTriggerBase>() : nullptr;
}

void CrashTriggerBase::CallCrash(Collider* collider) {
    for (const Ref<CrashableObjectBase>& crashable : crashableObjects) {
        if (crashable) {
            crashable->Crash(collider);
        } else {
            Log::Warning("Missed reference! CrashableObjectBase not found.");
        }
    }
}

} // namespace game
