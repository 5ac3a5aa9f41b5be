/*
 * Sorts and stacks the hangar's buttons, reports their total length to the scroll area and fits
 * the surrounding layout to the bottom bar. Align deals with the buttons, while VerticalAlign
 * deals with the layout and the mask. The latter runs at start and again when the camera's lower
 * edge moves, which OnLateFrame checks.
 */
#include "game/ui/panels/ScrollableVerticalPanel.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"
#include "engine/random/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/ui2d/Ui2dCamera.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/hangar/HangarController.h"

namespace game {

using namespace engine;

void ScrollableVerticalPanel::OnStarted() {
    VerticalPanel::OnStarted();
    mainLayout = Object().GetAbove<Ui2dLayout>();
    // Needs mainLayout, so it comes after the lookup.
    VerticalAlign();
}

void ScrollableVerticalPanel::Align() {
    if (!IsReadyToAlign()) return;
    SortButtons();
    if (alignBy == AlignType::Center) AlignByCenter();
    if (alignBy == AlignType::Top) AlignByTop();
    if (scrollableArea) scrollableArea->SetContentLength(contentLength);
}

void ScrollableVerticalPanel::SortButtons() {
    RandomStream random = Random::Fresh();
    // Shuffles from the end, swapping each entry with one at or before its own place; the upper
    // bound of Range is exclusive.
    for (int i = static_cast<int>(buttons.size()) - 1; i > 0; --i) {
        std::swap(buttons[static_cast<std::size_t>(i)], buttons[static_cast<std::size_t>(random.Range(0, i + 1))]);
    }
    // A stable sort keeps the shuffled order among equal priorities. Empty entries count as -1 and
    // so come before priority 0.
    std::ranges::stable_sort(buttons, {}, [](const auto& button) { return button ? button->priority : -1; });
}

void ScrollableVerticalPanel::AlignByTop() {
    float y = -startYPos;
    const std::vector<PanelButton*> shown = ShownButtons();
    for (const PanelButton* button : shown) {
        Vector3 place = button->Object().LocalPosition();
        place.y = y;
        button->Object().SetLocalPosition(place);
        // No gap follows the last button. With heights 40 and 60, a gap of 10, startYPos 0 and
        // endOffset 20, the buttons sit at 0 and -50, y ends at -110 and contentLength is 130.
        y -= button->height + (button == shown.back() ? 0 : spaceBetweenButtons);
    }
    contentLength = std::abs(y - endOffset);
}

void ScrollableVerticalPanel::OnLateFrame() {
    const HangarController* hangar = HangarController::Instance();
    const Ui2dCamera* camera = hangar ? hangar->Ui2dGuiCamera() : nullptr;
    // Compares whole units, so a shift within the same unit doesn't trigger a new layout.
    if (!camera || Truncate(camera->ScreenExtents().yMin) == lastCamHeight) return;
    lastCamHeight = Truncate(camera->ScreenExtents().yMin);
    VerticalAlign();
}

void ScrollableVerticalPanel::VerticalAlign() {
    const HangarController* hangar = HangarController::Instance();
    const Ui2dCamera* camera = hangar ? hangar->Ui2dGuiCamera() : nullptr;
    if (!camera || !hangar->mainMenuBottomPanelRenderer) return;
    const Bounds bar = hangar->mainMenuBottomPanelRenderer->WorldBounds();
    if (mainLayout) {
        const float bottom = camera->ScreenExtents().yMin + bar.Size().y;
        // Passes the distance to move, not a position: with the screen's edge at -400 and a bar 80
        // high, the bottom should be -320, so a layout now at -350 gets 30.
        mainLayout->Reshape(Vector3(0, bottom - mainLayout->MinBounds().y, 0), Vector3(0));
    }
    if (!bottomMask) return;
    Vector3 place = bottomMask->Position();
    place.y = bar.Max().y;
    bottomMask->SetPosition(place);
}

} // namespace game
