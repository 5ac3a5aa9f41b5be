/*
 * Shows a count of cells with two tiled sprites laid end to end, one for the filled and one for
 * the empty cells. OnCreated finds them and measures a cell; the setters store their number and
 * leave limits and drawing to Repaint.
 */
#include "game/ui/indicators/ProgressBarQuantized.h"

#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dSizedSprites.h"

namespace game {

using namespace engine;

void ProgressBarQuantized::OnCreated() {
    const SceneObject* filled = Object().Child("Filled");
    const SceneObject* empty = Object().Child("Empty");
    if (filled) filledPart = filled->Get<Ui2dTiledSprite>();
    if (empty) emptyPart = empty->Get<Ui2dTiledSprite>();
    if (!filledPart || !emptyPart) {
        Object().SetActive(false);
        return;
    }
    filledCell = filledPart->UntrimmedSize();
    emptyCell = emptyPart->UntrimmedSize();
    // SetSize shifts from this place each time, so repeated calls don't add up.
    startPos = Object().LocalPosition();
    Repaint();
}

void ProgressBarQuantized::SetPosition(int cells) {
    position = cells;
    Repaint();
}

void ProgressBarQuantized::SetSize(int cells) {
    constexpr int FULL_BAR = 10; // cells; a shorter one stands in the middle of its room
    size = cells;
    if (filledPart) {
        // Six cells of width 20 move the bar by (10 - 6) * 20 / 2 = 40.
        const float shift = static_cast<float>(FULL_BAR - size) * filledCell.x * 0.5f;
        Object().SetLocalPosition(startPos + Vector3(shift, 0, 0));
    }
    Repaint();
}

void ProgressBarQuantized::Repaint() {
    // The size is limited first, because std::clamp needs an upper bound that isn't below the
    // lower one.
    size = std::max(size, 0);
    position = std::clamp(position, 0, size);
    if (!filledPart || !emptyPart) return;
    filledPart->dimensions = {filledCell.x * static_cast<float>(position), filledCell.y};
    emptyPart->dimensions = {emptyCell.x * static_cast<float>(size - position), emptyCell.y};
    // The empty part starts where the filled one ends: 2 of 5 cells of width 20 give 40 filled and
    // 60 empty.
    emptyPart->Object().SetLocalPosition(filledPart->Object().LocalPosition() +
                                         Vector3(filledPart->dimensions.x, 0, 0));
    if (!center) return;
    Vector3 middle = center->Position();
    middle.x = filledPart->Object().Position().x + (filledPart->dimensions.x + emptyPart->dimensions.x) * 0.5f;
    center->SetPosition(middle);
}

} // namespace game
