/*
 * Plays routines on a single shared component that outlives its scene; without one, `Play` drops
 * the routine and returns an empty handle.
 */
#include "game/core/RoutineHelper.h"

#include "engine/core/SceneObject.h"

namespace game {

using namespace engine;

void RoutineHelper::OnCreated() {
    if (*instance) {
        Destroy(Object());
        return;
    }
    *instance = this;
    KeepAcrossScenes(Object().Root());
}

void RoutineHelper::OnDestroyed() {
    // A rejected duplicate ends here too and must leave the first one registered.
    if (*instance == this) *instance = nullptr;
}

RoutineHandle RoutineHelper::Play(Routine routine) {
    return *instance ? (*instance)->Start(std::move(routine)) : RoutineHandle();
}

} // namespace game
