/*
 * Breaks a piece by switching it off and showing a broken model under the same parent; restoring
 * reverses both. The random variant picks the model first, then leaves the crash to its base
 * class.
 */
#include "game/world/scenery/CrashableObjectReplace.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/random/Random.h"
#include "game/core/collections/CollectionExtensions.h"

namespace game {

using namespace engine;

void CrashableObjectReplace::CrashItself(Collider*) {
    const bool showsEffects = IsNeedPlayEffects();
    Object().SetActive(false);
    if (!crashObject) return Log::Warning("Missing crashObject reference! Path: '{}'.", Path());
    remains.Show(*crashObject, Object().Parent());
    PlayCrashSound();
    if (showsEffects) PlayCrashEffects();
}

void CrashableObjectReplace::RestoreItself() {
    Object().SetActive(true);
    remains.PutBack();
}

void CrashableObjectReplaceRandom::CrashItself(Collider* collider) {
    crashObject = CollectionExtensions::GetRandomItemOrDefault(crashObjects);
    CrashableObjectReplace::CrashItself(collider);
    // Local angles count from the parent, so the turn waits until Show has set it. PutBack still
    // returns the rotation noted before the turn.
    if (crashObject) crashObject->SetLocalAngles({0, Random::Range(0.0f, maxRandomRotationAngle), 0});
}

} // namespace game
