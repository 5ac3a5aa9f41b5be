/*
 * Starts routines on the one claimed instance and gives back an empty handle when there is none.
 */
#include "game/core/time/RoutineHelper.h"

#include "engine/core/SceneObject.h"

namespace game {

using namespace engine;

void RoutineHelper::OnCreated() {
    // A copy that fails to claim must not be kept across scenes.
    if (!ClaimInstance()) return;
    KeepAcrossScenes(Object().Root());
}

void RoutineHelper::OnDestroyed() { ReleaseInstance(); }

RoutineHandle RoutineHelper::Play(Routine routine) {
    return *instance ? (*instance)->Start(std::move(routine)) : RoutineHandle();
}

} // namespace game
