/*
 * Breaks a piece by switching its object off, having asked beforehand whether effects are due, and
 * restores it by switching it on again.
 */
#include "game/world/scenery/CrashableObjectDisappear.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"

namespace game {

using namespace engine;

void CrashableObjectDisappear::CrashItself(Collider*) {
    const bool showsEffects = IsNeedPlayEffects();
    Object().SetActive(false);
    PlayCrashSound();
    if (showsEffects) PlayCrashEffects();
}

void CrashableObjectDisappear::RestoreItself() { Object().SetActive(true); }

} // namespace game
