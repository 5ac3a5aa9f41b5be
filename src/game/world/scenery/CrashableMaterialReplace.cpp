/*
 * Breaks a piece by giving its renderer the crash material, then plays the sound and, where due,
 * the effects.
 */
#include "game/world/scenery/CrashableMaterialReplace.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"

namespace game {

using namespace engine;

void CrashableMaterialReplace::CrashItself(Collider*) {
    if (auto* renderer = Object().Get<Renderer>()) renderer->SetSharedMaterial(crashMaterial);
    PlayCrashSound();
    // Nothing is hidden in this kind of crash, so the question can wait until here.
    if (IsNeedPlayEffects()) PlayCrashEffects();
}

void CrashableMaterialReplace::RestoreItself() { Object().SetActive(true); }

} // namespace game
