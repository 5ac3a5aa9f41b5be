/*
 * Places a row's context menu at the row and moves it up or down where it would leave the
 * leaderboard box. The upper limit comes from the scroll area, found once in OnCreated, the lower
 * one from the box's main layout.
 */
#include "game/community/scores/ScoresMenuBehaviour.h"

#include "engine/core/Log.h"
#include "engine/render/Renderer.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/community/ContextMenu.h"
#include "game/community/scores/ScoresController.h"

namespace game {

using namespace engine;

void ScoresMenuBehaviour::OnCreated() {
    MenuBehaviour::OnCreated();
    scoresScrollAreaUILayout = ScoresController::Instance()->scrollableArea->Object().Get<Ui2dLayout>();
}

void ScoresMenuBehaviour::SetContextMenuPosition(Ui2dItem* item, Ui2dLayout* layout) {
    if (!contextMenu || !item) return Log::Error("SetContextMenuPosition(). Some Parameters are null!");
    Vector3 position = item->Object().Position();
    contextMenu->Object().SetPosition(position);

    // Measured after the first move, so that the bounds are those at the row. With the bottom at
    // -300 and a menu 120 high, an overhang below puts y at -180.
    const Bounds menu = sprBgRenderer->WorldBounds();
    const float top = scoresScrollAreaUILayout->MaxBounds().y;
    const float bottom = ScoresController::Instance()->mainLayout->MinBounds().y;
    if (menu.Max().y > top) position.y = top;
    if (menu.Min().y < bottom) position.y = bottom + menu.Size().y;
    contextMenu->Object().SetPosition(position);
    MenuBehaviour::SetContextMenuPosition(item, layout);
}

} // namespace game
