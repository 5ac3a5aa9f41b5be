#pragma once
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/render/Renderer.h"

namespace game {

enum class EventId : int;
class EventInfo;
class VehicleController;

/// The red line around a vehicle that is aimed at. The materials for it are prepared over several frames, once the
/// vehicle is painted; marking only swaps them in.
class VehicleMarker : public engine::Component {
public:
    using Renderers = std::vector<engine::Ref<engine::Renderer>>;

    static constexpr std::size_t MATERIALS_PER_FRAME_CREATE = 3;
    static constexpr std::size_t RENDERERS_PER_FRAME_CHECK = 20;
    static constexpr float NORM_OUTLINE_WIDTH = 0.04f;
    static constexpr float ZOOMED_OUTLINE_WIDTH = 0.01f;
    static constexpr engine::Color OUTLINE_COLOR{1, 0, 0, 1};
    static constexpr const char* OUTLINE_PROPERTY_KEY = "_Outline";
    static constexpr const char* COLOR_PROPERTY_KEY = "_OutlineColor";
    static constexpr std::string_view SHADOW_PATTERN = "shadow";
    static constexpr std::string_view STICKER_PATTERN = "sticker";
    static constexpr const char* SHADER_BUMPED_SPECULAR_EMISS_RGBMASK =
        "Mobile/Bumped Specular Emiss - 3 Color RGBMask NoAlpha";
    static constexpr const char* SHADER_BUMPED_SPECULAR_RGBMASK = "Mobile/Bumped Specular - 3 Color RGBMask NoAlpha";
    static constexpr const char* SHADER_BUMPED_SPECULAR_RGBMASK_OUTLINE =
        "Mobile/Bumped Specular - 3ColorRGBMaskNoAlphaOutline";
    static constexpr const char* SHADER_DIFFUSE_ALPHAMASK_OUTLINE =
        "Mobile/Diffuse - ColoredMask AlphaMaskNoAlpha Outline";

    static const char* RegularShaderNameFirst();
    static const char* OutlineShaderNameFirst() { return SHADER_BUMPED_SPECULAR_RGBMASK_OUTLINE; }
    static const char* OutlineShaderNameSecond() { return SHADER_DIFFUSE_ALPHAMASK_OUTLINE; }

    bool IsMarked = false; ///< `SetMarked` also shows it

    /// A request before the materials are ready is lost.
    void SetMarked(bool value);
    /// Prepares the materials anew; nothing while that is under way.
    void InitAsync();
    static bool CheckRendererIsNotForMarking(const engine::Renderer* renderer);
    bool CheckRendererIsChildOfSpecialObject(const engine::Renderer& renderer) const;
    void SetOutlineKoeff() {}

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(VehicleMarker, (engine::Component), (), (), ())

private:
    struct Outline {
        engine::Ref<engine::Renderer> renderer;
        engine::Asset<engine::Material> sourceMaterial;
        engine::Asset<engine::Material> markedMaterial;
    };

    engine::Task<> Initialize();
    engine::Task<Renderers> CollectVehicleRenderers();
    engine::Task<> CreateMarkedMaterials();
    /// What the renderer wears when it is not marked.
    engine::Asset<engine::Material> SourceOf(const engine::Renderer& renderer) const;
    engine::Asset<engine::Material> MakeMarked(const engine::Material& source) const;
    void ShowMaterials() const;
    void OnZoomStateChanged();
    void OnBattleVehicleMaterialsPooled(EventId id, const EventInfo* info);

    engine::Ref<VehicleController> vehicleController;
    bool isInitializing = false;
    bool isInitialized = false;
    float outlineKoef = 1;
    engine::Asset<engine::Shader> markedShaderFirst, markedShaderSecond;
    Renderers vehicleRenderers;
    std::vector<Outline> outlines;
};

} // namespace game
