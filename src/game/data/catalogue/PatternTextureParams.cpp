/*
 * Prepares the colours, mask scales and mask texture of one camouflage. Colours and scales are
 * copied from the entity at construction, while the mask is loaded on demand and kept until the
 * scene is unloaded. The object listens for that event from construction to destruction.
 */
#include "game/data/catalogue/PatternTextureParams.h"

#include "engine/content/Scenes.h"
#include "engine/core/Log.h"
#include "engine/render/Texture.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/data/catalogue/PatternEntity.h"
#include "game/data/options/GameData.h"

using namespace engine;

namespace game {

PatternTextureParams::PatternTextureParams(int id) : id(id), entity((*GameData::patternEntities)[id]) {
    for (const auto& [key, color] : entity->colors) propertyKeysToColors[key] = color;
    if (entity->texturePath.assetPath.empty()) Log::Error("Texture mask of pattern {} not found!", entity->name);
    // A unique look belongs to a single vehicle, so its scale list is ignored and GetScale returns
    // the entity's own scale.
    if (!entity->IsUniquePattern) {
        for (const auto& [vehicle, scale] : entity->scales) tanksToMaskScales[vehicle] = scale;
    }
    Scenes::Current().unloaded.Add(On<&PatternTextureParams::UnloadTexture>(this));
}

PatternTextureParams::~PatternTextureParams() {
    // The handler holds a bare pointer to this object and would outlive it if it stayed
    // registered.
    Scenes::Current().unloaded.Remove(On<&PatternTextureParams::UnloadTexture>(this));
}

Vector2 PatternTextureParams::GetScale(int vehicleId) const {
    const auto scale = tanksToMaskScales.find(vehicleId);
    return scale == tanksToMaskScales.end() ? entity->scale : scale->second;
}

Task<Asset<Texture>> PatternTextureParams::GetTextureMask(std::string camoTextureBundle, bool loadGameAssets) {
    // A kept mask is returned whatever bundle is asked for. An empty result isn't kept as a mask,
    // so the next call loads again.
    if (textureMask) co_return textureMask;
    const std::string& path = entity->texturePath.assetPath;
    // "a/b/mask_01.png" becomes "mask_01": the folders go first, then everything from the first
    // dot.
    std::string name = path.substr(path.rfind('/') + 1);
    name = name.substr(0, name.find('.'));
    // Keeps the object alive during the wait, after which the mask is written to it. The object
    // must therefore be owned by a shared_ptr.
    const auto self = shared_from_this();
    const auto load =
        StartTask(loadGameAssets ? AssetBundleManager::LoadGameAssetAsync<Texture>(camoTextureBundle, name)
                                 : AssetBundleManager::LoadAssetAsync<Texture>(camoTextureBundle, name));
    co_yield Until(load);
    textureMask = load.Result();
    co_return load.Result();
}

} // namespace game
