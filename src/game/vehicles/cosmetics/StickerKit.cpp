/*
 * Shows the stickers of a chosen decal and hides the others, in three ways: by a component's own
 * id, by a texture offset on one mesh, or by ids parsed from object names. Id 0 means no sticker
 * in all three.
 */
#include "game/vehicles/cosmetics/StickerKit.h"

#include <algorithm>
#include <charconv>

#include "game/core/scene/TransformExtensions.h"

namespace game {

using namespace engine;

void StickerKit::TryActivate(int stickerId) { Object().SetActive(stickerId != 0 && stickerId == id); }

// Fetches the renderer again, so it does not rely on `OnCreated` having run before.
void StickerKitZY::TryActivate(int stickerId) {
    renderer = Object().Get<MeshRenderer>();
    const auto offset = std::ranges::find(offsets, stickerId, &StickerOffset::id);
    const bool isShown = stickerId != 0 && offset != offsets.end();
    Object().SetActive(isShown);
    if (isShown) renderer->Material()->SetTextureOffset("_MainTex", offset->value);
}

std::vector<StickerKitZR> StickerKitZR::ParseList(SceneObject& rootTransform) {
    std::vector<StickerKitZR> list;
    for (const auto& object : TransformExtensions::GetAllChildrenRecursively(rootTransform)) {
        const std::string_view name = object->name;
        // For "Stickers_12" this is 9, the start of "12". Without an underscore, npos + 1 wraps to
        // 0 and the empty prefix fails the test below.
        const std::size_t number = name.rfind('_') + 1;
        if (!name.substr(0, number).ends_with(STICKERS_PATTERN)) continue;
        int stickerId = 0;
        const auto [end, fault] = std::from_chars(name.begin() + number, name.end(), stickerId);
        // The number must reach the end of the name: "Stickers_12b" and "Stickers_" are skipped.
        if (fault == std::errc() && end == name.end()) AddSticker(list, stickerId, *object);
    }
    return list;
}

// Objects with the same id share one kit.
void StickerKitZR::AddSticker(std::vector<StickerKitZR>& list, int id, SceneObject& sticker) {
    auto kit = std::ranges::find(list, id, &StickerKitZR::id);
    if (kit == list.end()) kit = list.insert(kit, {id, {}});
    kit->transforms.emplace_back(&sticker);
}

void StickerKitZR::TryActivate(int stickerId) const {
    for (const Ref<SceneObject>& sticker : transforms) {
        if (sticker) sticker->SetActive(stickerId != 0 && stickerId == id);
    }
}

} // namespace game
