#pragma once
#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Vectors.h"
#include "game/vehicles/cosmetics/EnergyBlockType.h"

namespace engine {
class Material;
class Shader;
} // namespace engine

namespace game {

enum class EventId : int;
class ConsumableInfo;
class EnergyBlocksKits;
class EnergyBlockTemplatesLibrary;
class EventInfo;
class VehicleController;
class VehicleInfo;

/// Shows its owner's choices on a vehicle's model, in the hangar and in a battle: camouflage, decal (on a robot its
/// energy blocks), special objects, shield and super weapon.
///
/// The sections below are those of the files `BodykitController.<Topic>.cpp`.
class BodykitController : public engine::Component {
public:
    using Materials = std::vector<engine::Asset<engine::Material>>;
    using Shaders = std::vector<engine::Asset<engine::Shader>>;
    using Point = engine::Ref<engine::SceneObject>;

    static constexpr int DEFAULT_BODYKIT_ID = -1; ///< after a reset
    static constexpr const char* MATERIAL_INSTANCE_POSTFIX = " (Instance)";
    static constexpr engine::Vector2 PATTERN_TEXTURE_SCALE_LOD_ZEM{4, 4};
    static constexpr const char* STICKERS_PARENT_NAME_BODY = "Stickers_Body";
    static constexpr const char* STICKERS_PARENT_NAME_TURRET = "Stickers_Turret";
    static constexpr const char* STICKERS_PARENT_PATH_BODY = "Body/Stickers_Body";
    static constexpr const char* STICKERS_PARENT_PATH_TURRET = "Body/Turret/Stickers_Turret";
    static constexpr std::pair<const char*, const char*> STICKERS_PARENT_PAIRS[] = {
        {STICKERS_PARENT_NAME_BODY, STICKERS_PARENT_PATH_BODY},
        {STICKERS_PARENT_NAME_TURRET, STICKERS_PARENT_PATH_TURRET}};

    Point PointForCenterBlock, PointForRightBlock, PointForLeftBlock;
    Point PointForSoloBlock;                             ///< for a kit of one block; may be left out
    Point PointForRightBlockDual, PointForLeftBlockDual; ///< for a kit of two; may be left out
    engine::Asset<EnergyBlocksKits> BlocksKitContainer;
    engine::Asset<EnergyBlockTemplatesLibrary> EnergyBlocksLibrary;

    int VehicleId = 0;                            ///< in the catalogue; set before anything is drawn
    const game::VehicleInfo* VehicleInfo() const; ///< none when the catalogue lacks it

    void OnCreated() override;
    void OnEnabled() override { SubscribeOnCurrentVehicleBodykitExpires(); }
    void OnDisabled() override { UnsubscribeOnCurrentVehicleBodykitExpires(); }
    void OnDestroyed() override;
    /// In the hangar: draws what is installed in place of a preview.
    void UpdateByInstalledBodykits();
    /// For tools that show a model without the server's catalogues.
    engine::Task<> PrepareForUseInEditorScript();

    // ---- Camouflage: it is painted into the renderers' own copies, the shared materials are the defaults

    /// By the server's id; 0 takes it off. Goes on when the mask is loaded, unless a later drawing has begun.
    void DrawCamouflage(int camoId);
    void RefreshCurrentMaterials() { DrawCamouflage(currentCamoId); }
    void ResetCamouflageTexture();
    /// Records the unpainted look.
    void RefreshDefaultMaterials();
    /// In a battle: gives the coarse meshes the look of the fine one.
    void FixLODsMaterial();
    int CurrentCamoId() const { return currentCamoId; }
    /// A unique camouflage has a pattern for each vehicle: 3000 on vehicle 7 is 3007.
    static int GetCorrectedCamoId(int serverCamoId, int vehicleId);
    static bool IsItUniqueCamo(int camoId) { return camoId > 999; }
    static bool CheckCamoIdIsValid(int id);
    const Shaders& PatternShaders();
    Shaders FindPatternShaders() const;
    Materials CollectPaintableMaterials(const engine::Asset<engine::Shader>& targetShader, bool searchInShared) const;
    engine::Asset<engine::Material> GetPaintableMaterial() const;
    Materials GetLODPaintableMaterials() const;

    // ---- Decals

    /// 0 takes the blocks off.
    void DrawDecal(int decalId);
    /// False when a block's template is missing.
    bool DrawDecalBase(int decalId);
    void ResetDecal() { DrawDecal(DEFAULT_BODYKIT_ID); }
    int CurrentDecalId() const { return currentDecalId; }
    std::array<Point, 6> BlockPoints() const;
    void ClearBlockPoints() const;
    bool DrawEnergyBlockInPoint(Bodykits::EnergyBlockType blockType, engine::SceneObject& point) const;
    /// The decal's sprite in the shop: "07"; from 1000 on with the installed vehicle, "1002_05".
    static std::string GetStickerNameById(int id);
    void DrawDecalLegacy(int decalId) const;
    std::map<std::string, Point> CacheStickersParents() const;

    // ---- Mounts

    /// Attaches those that are enabled now; they stay.
    engine::Task<> SpecialObjectsLoading();
    bool HasSpecialObjects() const { return !specialObjectTransforms.empty(); }
    const std::vector<Point>& SpecialObjectTransforms() const { return specialObjectTransforms; }
    engine::SceneObject* Shield();
    void ShowShield(bool active, float duration);
    void ShowShieldDefault(bool active);
    void ShowShieldZEM(bool active, float duration);
    engine::SceneObject* ATGW() { return Mount(atgw, "ZL_armor_ptur_2"); }
    engine::SceneObject* AGS() { return Mount(ags, "ZR_AGS"); }
    engine::SceneObject* MachineGun() { return Mount(machinegun, "ZR_GUN"); }
    virtual void ShowSuperWeapon(const ConsumableInfo* superWeapon);

    BOOST_DESCRIBE_CLASS(BodykitController, (engine::Component),
                         (PointForCenterBlock, PointForRightBlock, PointForLeftBlock, PointForSoloBlock,
                          PointForRightBlockDual, PointForLeftBlockDual, BlocksKitContainer, EnergyBlocksLibrary),
                         (), ())

private:
    void OnPageChanged(EventId id, const EventInfo* info);
    void OnUpgradesReceived();
    void OnPatternItemSelected(EventId id, const EventInfo* info);
    void OnDecalItemSelected(EventId id, const EventInfo* info);
    void OnTankJoinedBattle(EventId id, const EventInfo* info);
    bool ShowsInstalledVehicle() const;
    void SubscribeOnCurrentVehicleBodykitExpires();
    void UnsubscribeOnCurrentVehicleBodykitExpires();
    void OnPatternExpired();
    void OnDecalExpired();
    void OnBodykitExpires();

    engine::Task<> Paint(int camoId, int previousCamoId);
    void AnnounceCamouflage(int camoId) const;

    engine::SceneObject* Mount(Point& cache, std::string_view name) const;

    int currentCamoId = 0; ///< corrected
    int currentDecalId = 0;
    int drawings = 0; ///< of camouflages, resets included
    Point shield, atgw, ags, machinegun;
    engine::Ref<VehicleController> vehicleController; ///< none on a hangar model
    std::optional<Shaders> patternShaders;
    std::vector<Point> specialObjectTransforms;
    std::optional<std::map<const engine::Shader*, Materials>> defaultMaterials;
};

namespace Bodykits {

/// Of robots: they carry no mounts for super weapons.
class BodykitControllerZGM : public BodykitController {
public:
    void ShowSuperWeapon(const ConsumableInfo* /*superWeapon*/) override {}

    BOOST_DESCRIBE_CLASS(BodykitControllerZGM, (BodykitController), (), (), ())
};

} // namespace Bodykits

} // namespace game
