#pragma once
#include <string>
#include <string_view>

#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "game/core/scene/Singleton.h"
#include "game/core/time/CancellationSource.h"
#include "game/data/GraphicsLevel.h"

namespace game {

class VehicleController;

/// Which variant of a material is used: the first is "_min", the other two are "_max".
ENUM(MaterialQualityLevel, int, mobile_default = 0, mobile_max = 1, pc_max = 2)

/// Keeps the graphics level in force, and swaps materials for the variants that fit a level. Variants are told apart by
/// the ending of their names and lie in the bundle "materials".
class QualityManager : public engine::Component, public Singleton<QualityManager, SecondCopy::LosesComponent> {
public:
    static constexpr int RENDERER_CHANGES_PER_FRAME_LEVEL_OBJECT = 20;
    static constexpr int RENDERER_CHANGES_PER_FRAME_VEHICLE_BATTLE = 10;
    static constexpr std::string_view MIN_QUALITY_SUFFIX = "_min";
    static constexpr std::string_view MAX_QUALITY_SUFFIX = "_max";
    static constexpr std::string_view UMAX_QUALITY_SUFFIX = "_Umax"; ///< only ever replaced
    static constexpr std::string_view INSTANCE_SUFFIX = " (Instance)";

    static int CurrentQualityLevel() { return *currentQualityLevel; }
    /// For the names of templates that come in two variants.
    static std::string QualitySuffix();
    /// A change is announced by `EventId::QualityLevelChanged`.
    static void SetQualityLevel(int newLevel);

    // The passes over an object and all below it. A cancelled one ends normally, and what it has swapped stays.
    /// To the level of the settings, spread over frames.
    static engine::Task<> ObjectMaterialsChanging(engine::Ref<engine::SceneObject> obj, CancellationSource cts);
    static engine::Task<> HangarVehicleMaterialsChanging(engine::Ref<engine::SceneObject> obj,
                                                         GraphicsLevel graphicsLevel, CancellationSource cts,
                                                         bool refreshCamo);
    /// Spread over frames; ends with `EventId::BattleVehicleMaterialsChanged`.
    static engine::Task<> BattleVehicleMaterialsChanging(engine::Ref<VehicleController> vehicle,
                                                         GraphicsLevel graphicsLevel, CancellationSource cts);
    /// Every active mesh of the scene, without a budget.
    static engine::Task<> ChangeMaterialsInScene(MaterialQualityLevel qualityLevel);

    // The rules of the names.
    static bool CheckMaterialNeedsReplacement(std::string materialName, std::string_view targetQualitySuffix);
    static std::string_view GetMaterialQualitySuffix(MaterialQualityLevel qualityLevel);
    /// Endings are taken out wherever they stand in the name.
    static std::string GetMaterialClearName(std::string materialName, std::string_view qualitySuffix);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(QualityManager, (engine::Component), (), (), ())

private:
    static inline engine::PerApp<int> currentQualityLevel{0};
};

} // namespace game
