/*
 * Applies the stored choice of swapped controls once at the start, in one of three ways, each of
 * which undoes itself when repeated.
 */
#include "game/input/SwapableControls.h"

#include "engine/core/SceneObject.h"
#include "game/core/MiscTools.h"
#include "game/input/ControlPrefs.h"

namespace game {

using namespace engine;

void SwapableControls::OnStarted() {
    if (ControlPrefs::SWAP_CONTROLS.Read() != 0) Swap();
}

void SwapControls::Swap() {
    const float middle = anchorMiddleCenter->Position().x;
    for (const Ref<SceneObject>& control : objectsToSwap) {
        // With the middle at 100, a control at 130 moves by 2 * (100 - 130) = -60 and lands at 70.
        if (control) control->Translate({2 * (middle - control->Position().x), 0, 0}, SceneObject::Axes::World);
    }
}

void MirrorControls::Swap() {
    for (const Ref<SceneObject>& control : objectsForMirror) {
        // Negating the present scale keeps its size and lets a second swap restore it.
        if (control) control->SetLocalScale(control->LocalScale() * Vector3(-1, 1, 1));
    }
}

void SwapControlsWithObjectGroups::Swap() {
    swapped = !swapped;
    MiscTools::SetObjectsActivity(baseSettingsObjectsGroup, !swapped);
    MiscTools::SetObjectsActivity(swappedSettingsObjectsGroup, swapped);
}

} // namespace game
