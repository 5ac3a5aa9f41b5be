/*
 * Plays a material effect on a renderer and drives linked effects by the same progress. A start
 * gathers the links, puts the effect's own material copy into the renderer's list and zeroes the
 * timer. Each frame turns the timer into a progress from 0 to 1, which sets the material's floats
 * and passes down the links, so linked animations need no timer of their own. Links must be
 * gathered before showing, since showing and hiding walk them.
 */
#include "game/world/shader/ShaderAnimationStandart.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "engine/render/Renderer.h"
#include "game/core/MiscTools.h"

namespace game {

using namespace engine;

ShaderAnimationStandart* OtherShaderAnimationCallSettings::GetShaderAnimator(const std::string& keyName) {
    if (keyName.empty() || !Handler) return nullptr;
    // The search below the handler runs once, and emplace keeps the first animation of each name.
    // Animations added there later are not found.
    if (!std::exchange(inited, true)) {
        for (auto* animation : Handler->GetAllBelow<ShaderAnimationStandart>())
            shaderAnimators.emplace(animation->NameKey(), animation);
    }
    const auto found = shaderAnimators.find(keyName);
    return found == shaderAnimators.end() ? nullptr : found->second.Get();
}

void ShaderAnimationStandart::PlayEffect() {
    if (needAnim) {
        Log::Error("Тулза пока не готова принимать новую команду до завершения старой");
        return;
    }
    CheckAndUpdateOtherShaderAnimationCallSettingses();
    ShowInChain(true);
    needAnim = true;
    timer = 0;
    SetParametr(0);
}

void ShaderAnimationStandart::StartPlayContinuesEffect() {
    const bool isRunningBack = needAnim && !needOn; // it just turns round: one boost may follow closely on another
    needOn = continues = true;
    // Turning round keeps the timer: a run that has fallen back to 0.4 seconds climbs again from
    // 0.4, not from 0.
    if (!isRunningBack) PlayEffect();
}

void ShaderAnimationStandart::StopPlayContinuesEffect() {
    // Only the direction changes here; OnFrame ends the run once the timer is back at 0. A single
    // run is left to finish forward.
    if (continues) needOn = false;
}

void ShaderAnimationStandart::OnFrame() {
    if (!needAnim) return;
    timer = MoveTowards(timer, needOn ? duration : 0, Time::Delta());
    if (needOn ? timer >= duration && !continues : timer <= 0) Finish();
    // With a duration of 2, a timer of 1.5 gives 0.75. A duration of 0 shows the end values
    // instead of dividing by zero.
    SetParametr(duration > 0 ? timer / duration : 1);
}

void ShaderAnimationStandart::Finish() {
    needAnim = continues = false;
    // PlayEffect doesn't set the direction, so it must be forward again here, or a later single
    // run would end on its first frame.
    needOn = true;
    ShowInChain(false);
}

void ShaderAnimationStandart::SetParametr(float progress) {
    const float param = Clamp01(progress);
    if (activeMatForAnimate) {
        for (const MaterialPropertyAnimationSettings& property : propertysForAnimation) {
            activeMatForAnimate->SetFloat(property.InShaderName,
                                          Lerp(property.StartParamValue, property.EndParamValue, param));
        }
    }
    for (const auto& [animation, timeFrame] : links) {
        // With a time frame of 0.5 to 1, a leading progress of 0.75 gives the linked animation
        // 0.5. Its own clamp holds it at 0 before the frame begins.
        if (animation) animation->SetParametr(InverseLerp(timeFrame.x, timeFrame.y, param));
    }
}

void ShaderAnimationStandart::CheckAndUpdateOtherShaderAnimationCallSettingses() {
    std::vector<const ShaderAnimationStandart*> reached{this};
    FindLinks(reached);
}

// Each animation is linked once, so a ring of links ends.
void ShaderAnimationStandart::FindLinks(std::vector<const ShaderAnimationStandart*>& reached) {
    // Each animation reached keeps only the links of the latest search. If A and B link to each
    // other, a search from A leaves B without links, so B searches again before it leads.
    links.clear();
    for (OtherShaderAnimationCallSettings& settings : otherShaderAnimationCallSettingses) {
        ShaderAnimationStandart* other = settings.GetShaderAnimator(name);
        if (!other || std::ranges::find(reached, other) != reached.end()) continue;
        reached.push_back(other);
        links.push_back({other, settings.TimeFrame});
        other->FindLinks(reached);
    }
}

void ShaderAnimationStandart::ShowInChain(bool isShown) {
    if (!rendererForImpact) rendererForImpact = Object().GetAbove<Renderer>();
    // The swap happens only when the state changes, so showing twice neither adds the material
    // twice nor overwrites oldMaterial. The links are walked either way.
    if (std::exchange(isSwappedIn, isShown) != isShown) {
        MiscTools::SetObjectsActivity(objectsForDisableWhileEffectActive, !isShown);
        if (rendererForImpact && materialWithAnimatedShader) isShown ? SwapMaterials() : SwapMaterialsBack();
    }
    for (const Link& link : links) {
        if (link.animation) link.animation->ShowInChain(isShown);
    }
}

void ShaderAnimationStandart::SwapMaterials() {
    if (!activeMatForAnimate) {
        activeMatForAnimate = materialWithAnimatedShader->Copy();
        activeMatForAnimate->isAnimated = true;
    }
    SetEffectKeyword(true);
    Renderer::MaterialList materials = rendererForImpact->SharedMaterials();
    if (materialAddingMode == MaterialAddingMode::AddAsNew) {
        materials.push_back(activeMatForAnimate);
    } else {
        oldMaterial = std::exchange(materials.at(static_cast<std::size_t>(materialForSwapIndex)), activeMatForAnimate);
        if (oldMaterial) MaterialSyncTools::SyncMats(*activeMatForAnimate, *oldMaterial, materialPropertyForSyncInfos);
    }
    SetRendererMaterials(materials);
}

void ShaderAnimationStandart::SwapMaterialsBack() {
    SetEffectKeyword(false);
    Renderer::MaterialList materials = rendererForImpact->SharedMaterials();
    const auto own = std::ranges::find(materials, activeMatForAnimate);
    // Say A replaced M, and B then replaced A's copy. If A ends first, B's oldMaterial changes
    // from A's copy to M, and B's end restores M.
    if (own == materials.end()) {
        // A later effect has taken the slot. When that one ends, it puts back what this one had replaced.
        for (auto* other : rendererForImpact->Object().Root().GetAllBelow<ShaderAnimationStandart>(true)) {
            if (other->oldMaterial == activeMatForAnimate) other->oldMaterial = oldMaterial;
        }
    } else if (materialAddingMode == MaterialAddingMode::AddAsNew) {
        materials.erase(own);
    } else {
        *own = oldMaterial;
    }
    oldMaterial = nullptr;
    SetRendererMaterials(materials);
}

void ShaderAnimationStandart::SetRendererMaterials(const std::vector<Asset<Material>>& materials) {
    rendererForImpact->SetSharedMaterials(materials);
    if (rendererForImpactLOD) rendererForImpactLOD->SetSharedMaterials(materials);
}

void ShaderAnimationStandart::SetEffectKeyword(bool isOn) {
    constexpr std::pair<std::string_view, std::string_view> KEYWORDS[] = {
        {"_Animator1", "_FX_1"}, {"_Animator2", "_FX_2"}, {"_Animator3", "_FX_3"}};
    std::vector<std::string_view> found;
    for (const MaterialPropertyAnimationSettings& animated : propertysForAnimation) {
        for (const auto& [property, keyword] : KEYWORDS) {
            if (animated.InShaderName == property) found.push_back(keyword);
        }
    }
    // Exactly one match is needed: `_Animator2` alone switches `_FX_2`, but together with
    // `_Animator1` it switches nothing.
    if (found.size() == 1) activeMatForAnimate->SetKeyword(found.front(), isOn);
}

void ShaderAnimationStandart::ChangePreviewState() {
    // Links are searched only on entering the preview, so leaving it hides the same chain that was
    // shown.
    if (!InPreview) CheckAndUpdateOtherShaderAnimationCallSettingses();
    SetPreviewInChain(!InPreview);
    ShowInChain(InPreview);
    SetParametr(PreviewParam);
}

void ShaderAnimationStandart::SetPreviewInChain(bool isPreviewed) {
    InPreview = isPreviewed;
    for (const Link& link : links) {
        if (link.animation) link.animation->SetPreviewInChain(isPreviewed);
    }
}

void ShaderAnimationStandart::AddPropertyAnimation(const MaterialPropertyAnimationSettings& settings) {
    propertysForAnimation.push_back(settings);
}

void ShaderAnimationStandart::RemovePropertyAnimation(int index) {
    if (index >= 0 && index < std::ssize(propertysForAnimation))
        propertysForAnimation.erase(propertysForAnimation.begin() + index);
}

void ShaderAnimationStandart::SyncAllOtherShaderAnimationCallSettingses() {
    for (OtherShaderAnimationCallSettings& settings : otherShaderAnimationCallSettingses) {
        // The first element is read only inside the loop, so an empty list is left alone.
        settings.TimeFrame = otherShaderAnimationCallSettingses.front().TimeFrame;
    }
}

} // namespace game
