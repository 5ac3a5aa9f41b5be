/*
 * Keeps a shield dome from turning and fades it in or out by driving one material parameter frame
 * by frame. Both directions share one routine, which ends early if there is no material.
 */
#include "game/weapons/consumables/ShieldAnimator.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/math/Rotations.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"

namespace game {

using namespace engine;

void ShieldAnimator::OnFrame() { Object().SetRotation(NO_ROTATION); }

Task<> ShieldAnimator::AnimateAppearingOrDisappearing(float animationTime, bool isAppearing) {
    const Asset<Material> shieldMaterial = shieldMaterialRenderer->Material();
    float elapsed = Time::Delta();
    while (shieldMaterial && elapsed < animationTime) {
        // At 0.5 of 2 seconds the curve is read at 0.25. If it gives 0.3, an appearing dome gets
        // 0.3 and a vanishing one 0.7. A time of 0 never gets to this division.
        const float slice = sliceAnimationCurve(elapsed / animationTime);
        shieldMaterial->SetFloat("_Slice", isAppearing ? slice : 1 - slice);
        co_yield NextFrame;
        elapsed += Time::Delta();
    }
}

} // namespace game
