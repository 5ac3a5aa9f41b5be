#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/math/Vectors.h"
#include "game/world/shader/MaterialSyncTools.h"
#include "game/world/shader/ShaderAnimationBase.h"

namespace engine {
class Renderer;
} // namespace engine

namespace game {

class ShaderAnimationStandart;

ENUM(MaterialAddingMode, int, AddAsNew = 0, Replace = 1)

struct MaterialPropertyAnimationSettings {
    std::string InShaderName; ///< of a float property
    int InShaderId = 0;       ///< not read
    float StartParamValue = 0;
    float EndParamValue = 1;

    BOOST_DESCRIBE_CLASS(MaterialPropertyAnimationSettings, (),
                         (InShaderName, InShaderId, StartParamValue, EndParamValue), (), ())
};

/// A link to the animations of another object, which then run in step.
class OtherShaderAnimationCallSettings {
public:
    engine::Ref<engine::SceneObject> Handler;
    engine::Vector2 TimeFrame{0, 1}; ///< the part of the leading animation's progress over which the linked one runs

    /// The first one of that name on the handler or below it, as found at the first call. Null when there is none.
    ShaderAnimationStandart* GetShaderAnimator(const std::string& keyName);

    BOOST_DESCRIBE_CLASS(OtherShaderAnimationCallSettings, (), (Handler, TimeFrame), (), ())

private:
    bool inited = false;
    std::map<std::string, engine::Ref<ShaderAnimationStandart>> shaderAnimators;
};

/// An effect on a body: a special material lies over the renderer's own, or in the place of one, while its float
/// properties run from start to end. A continuous run holds at the end until it is stopped, and then runs back.
class ShaderAnimationStandart : public ShaderAnimationBase {
public:
    std::string name;
    float duration = 1; ///< seconds
    engine::Asset<engine::Material> materialWithAnimatedShader;
    std::vector<MaterialPropertyInfo> materialPropertyForSyncInfos; ///< taken over from the replaced material
    engine::Ref<engine::Renderer> rendererForImpact;                ///< when none, the nearest on or above its object
    engine::Ref<engine::Renderer> rendererForImpactLOD;             ///< gets the same list of materials
    MaterialAddingMode materialAddingMode = MaterialAddingMode::AddAsNew;
    int materialForSwapIndex = 0;
    std::vector<engine::Ref<engine::SceneObject>> objectsForDisableWhileEffectActive;
    std::vector<MaterialPropertyAnimationSettings> propertysForAnimation;
    std::vector<OtherShaderAnimationCallSettings> otherShaderAnimationCallSettingses;

    const std::string& NameKey() const { return name; }
    bool IsInProgress() const override { return needAnim; }
    /// Refused with an error line while it runs.
    void PlayEffect() override;
    void StartPlayContinuesEffect();
    void StopPlayContinuesEffect();
    /// Shows a progress from 0 to 1, here and in the linked animations.
    void SetParametr(float progress);
    /// Finds the linked animations anew, and theirs in turn.
    void CheckAndUpdateOtherShaderAnimationCallSettingses();

    // For tuning an effect.
    bool InPreview = false;
    float PreviewParam = 0;
    void ChangePreviewState();
    void AddPropertyAnimation(const MaterialPropertyAnimationSettings& settings);
    void RemovePropertyAnimation(int index);
    /// All links take the time frame of the first.
    void SyncAllOtherShaderAnimationCallSettingses();

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(ShaderAnimationStandart, (engine::Component),
                         (name, duration, materialWithAnimatedShader, materialPropertyForSyncInfos, rendererForImpact,
                          rendererForImpactLOD, materialAddingMode, materialForSwapIndex,
                          objectsForDisableWhileEffectActive, propertysForAnimation,
                          otherShaderAnimationCallSettingses),
                         (), ())

private:
    struct Link {
        engine::Ref<ShaderAnimationStandart> animation;
        engine::Vector2 timeFrame;
    };

    void FindLinks(std::vector<const ShaderAnimationStandart*>& reached);
    void Finish();
    void ShowInChain(bool isShown);
    void SetPreviewInChain(bool isPreviewed);
    void SwapMaterials();
    void SwapMaterialsBack();
    void SetRendererMaterials(const std::vector<engine::Asset<engine::Material>>& materials);
    void SetEffectKeyword(bool isOn);

    std::vector<Link> links;
    engine::Asset<engine::Material> oldMaterial;         ///< that was replaced
    engine::Asset<engine::Material> activeMatForAnimate; ///< the own copy of the effect material
    float timer = 0;
    bool needAnim = false;
    bool needOn = true;     ///< runs forward
    bool continues = false; ///< holds at the end
    bool isSwappedIn = false;
};

} // namespace game
