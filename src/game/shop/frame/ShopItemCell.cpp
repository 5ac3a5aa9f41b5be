/*
 * Binds a cell to its catalogue entry and lines cells up in a strip. Init only stores the entry; a
 * cell gets its place when InitScrollableArea is called, which moves the shared offset on for the
 * next one.
 */
#include "game/shop/frame/ShopItemCell.h"

#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dToggle.h"
#include "game/ui/GUIController.h"

namespace game {

using namespace engine;

void ShopItemCell::ResetCellOffset() { *cellOffsetX = GUIController::halfScreenWidth; }

void ShopItemCell::Init(std::shared_ptr<EntityData> entry, Ui2dScrollArea& /*strip*/) { SetData(std::move(entry)); }

void ShopItemCell::InitScrollableArea(Ui2dScrollArea& strip) {
    ParentScrollableArea = &strip;
    const Ref<Ui2dLayout> layout = toggle->Object().Get<Ui2dLayout>();
    const float width = (layout->MaxBounds() - layout->MinBounds()).x;
    layout->Object().SetParent(strip.content.Get(), Keep::Local);
    layout->Object().SetLocalPosition({*cellOffsetX, 0, 0});
    *cellOffsetX += width + CELL_SPACING;
    // With a half width of 500 and cells 200 wide, the first stands at 500 and moves the offset to
    // 733, so the length is 933.
    strip.SetContentLength(*cellOffsetX + width);
}

bool ShopItemCell::CanBeDrawn() const { return Data() && Object().IsActive(); }

} // namespace game
