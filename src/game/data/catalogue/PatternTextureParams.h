#pragma once
#include <map>
#include <memory>
#include <string>

#include "engine/content/Asset.h"
#include "engine/core/Routine.h"
#include "engine/math/Colors.h"
#include "engine/math/Vectors.h"
#include "engine/value/OrderedMap.h"

namespace engine {
class Texture;
} // namespace engine

namespace game {

class PatternEntity;

/// What a vehicle is painted with when it wears one camouflage. The mask is loaded at its first use in each scene.
class PatternTextureParams : public std::enable_shared_from_this<PatternTextureParams> {
public:
    static constexpr const char* MASK_TEXTURE = "_MaskTex";
    static constexpr const char* MAIN_TEXTURE = "_MainTex";
    static constexpr const char* COLORS[] = {"_Color1", "_Color2", "_Color3"};

    /// Of the entity that `GameData::patternEntities` holds under this id.
    explicit PatternTextureParams(int id);
    ~PatternTextureParams();
    PatternTextureParams(const PatternTextureParams&) = delete;
    PatternTextureParams& operator=(const PatternTextureParams&) = delete;

    int Id() const { return id; }
    /// By the name of the material's property.
    const engine::OrderedMap<std::string, engine::Color>& PropertyKeysToColors() const { return propertyKeysToColors; }
    const std::map<int, engine::Vector2>& TanksToMaskScales() const { return tanksToMaskScales; }
    engine::Vector2 GetScale(int vehicleId) const;

    /// None when the bundle doesn't hold it, which is logged.
    engine::Task<engine::Asset<engine::Texture>> GetTextureMask() { return GetTextureMask("patterns", true); }
    /// From one of this game's bundles, or from any other one.
    engine::Task<engine::Asset<engine::Texture>> GetTextureMask(std::string camoTextureBundle, bool loadGameAssets);
    void UnloadTexture() { textureMask = nullptr; }

    engine::Asset<engine::Texture> textureMask;

private:
    const int id;
    const std::shared_ptr<PatternEntity> entity;
    engine::OrderedMap<std::string, engine::Color> propertyKeysToColors;
    std::map<int, engine::Vector2> tanksToMaskScales; ///< by vehicle
};

} // namespace game
