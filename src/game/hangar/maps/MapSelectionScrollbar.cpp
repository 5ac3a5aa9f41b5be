/*
 * Keeps the chosen map's tile in the middle of the row and leads from there into the battle. A
 * swipe stops the centring routine, and its end chooses the nearest tile; a tap on a tile chooses
 * it, or goes on if it is already in the middle. The choice is held as a map id, not a tile, so it
 * outlasts a rebuild of the row by MapFramesCreator. The routine marks the tile on arrival.
 */
#include "game/hangar/maps/MapSelectionScrollbar.h"

#include "engine/core/Time.h"
#include "game/battle/flow/GameManager.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/maps/MapFramesCreator.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/ui/GUIController.h"

namespace game {

using namespace engine;

void MapSelectionScrollbar::OnCreated() { ClaimInstance(); }

void MapSelectionScrollbar::OnDestroyed() { ReleaseInstance(); }

void MapSelectionScrollbar::OnEnabled() { CenterSelectedMap(); }

// Prefers the wanted map and otherwise takes the first tile that can be played, as when the wanted
// one is locked or gone. Null if no tile is playable.
MapSelector* MapSelectionScrollbar::SelectedMap() {
    const auto wanted = *instance ? (*instance)->selectedMapId : GameManager::MapId::LoadingScene;
    MapSelector* firstOpen = nullptr;
    for (const Ref<MapSelector>& tile : MapFramesCreator::MapSelectionFrames()) {
        if (!tile || !tile->IsMapAvailableForPlay()) continue;
        if (tile->MapId == wanted) return tile.Get();
        if (!firstOpen) firstOpen = tile.Get();
    }
    return firstOpen;
}

void MapSelectionScrollbar::CenterSelectedMap() {
    centering.Stop();
    // A routine is started only on an active object; OnEnabled makes up for it when the row is
    // shown.
    if (Object().IsActive()) centering = Start(MovingSelectedItemToCenter());
}

void MapSelectionScrollbar::OnFrame() {
    // Comparing this frame with the last one finds the moment the swipe ends, so the choice is
    // made once and not in every idle frame.
    const bool wasSwiped = std::exchange(isSwiped, ScrollableArea().IsSwiping());
    if (isSwiped) centering.Stop();
    if (wasSwiped && !isSwiped) SelectMapInTheMiddle();
}

void MapSelectionScrollbar::SelectMapInTheMiddle() {
    const auto distance = [](const Ref<MapSelector>& tile) { return std::abs(OffsetToCenter(tile.Get())); };
    const std::vector<Ref<MapSelector>> tiles = MapFramesCreator::MapSelectionFrames();
    const auto nearest = std::ranges::min_element(tiles, {}, distance);
    if (nearest == tiles.end()) return;
    if ((*nearest)->IsMapAvailableForPlay()) {
        selectedMapId = (*nearest)->MapId;
        CenterSelectedMap();
    } else if (const MapSelector* selected = SelectedMap()) { // a locked one may be looked at
        // The choice stays as it was, so the mark goes back to it, while the row is left where the
        // player moved it.
        MapFramesCreator::Instance()->Mark(*selected);
    }
}

float MapSelectionScrollbar::OffsetToCenter(const MapSelector* tile) {
    // Positive for a tile left of the middle: with a half width of 960, a tile at 1500 gives -540.
    // No tile counts as centred, which ends the loop in MovingSelectedItemToCenter when nothing is
    // playable.
    return tile ? GUIController::halfScreenWidth - tile->Object().Position().x : 0;
}

bool MapSelectionScrollbar::IsCentered() const { return std::abs(OffsetToCenter(SelectedMap())) <= mapInCenterOffset; }

Routine MapSelectionScrollbar::MovingSelectedItemToCenter() {
    co_yield NextFrame; // the tiles of a page that is just being shown are created first
    Ui2dScrollArea& area = ScrollableArea();
    // Room for the last tile to reach the middle.
    area.SetContentLength(GUIController::halfScreenWidth + area.MeasuredContentLength());
    while (!IsCentered()) {
        const float offset = OffsetToCenter(SelectedMap());
        // Proportional to the distance left, so the row slows down as the tile nears the middle.
        const float step = scrollingSpeed * Time::SmoothDelta() * std::abs(offset) / GUIController::halfScreenWidth;
        // The same distance as a share of the scroll range, the most that may be moved: with a
        // content of 2880 and 1920 visible, an offset of -480 gives 0.5, and the negative sign
        // raises the value.
        const float rest = std::abs(offset) / (area.ContentLength() - area.VisibleLength());
        // On a slow device a whole step would lead past the tile, and the next one back, for ever.
        area.SetValue(area.Value() + std::min(step, rest) * (offset > 0 ? -1.0f : 1.0f));
        co_yield NextFrame;
    }
    isReturning = false;
    if (MapSelector* tile = SelectedMap()) MapFramesCreator::Instance()->Mark(*tile);
}

void MapSelectionScrollbar::SelectedItemToCenter(MapSelector& tile) {
    selectedMapId = tile.MapId;
    Log::Info("SelectedItemToCenter {}", NameOf(tile.MapId));
    // The first tap brings a tile to the middle, a tap on it there goes on.
    if (std::abs(OffsetToCenter(&tile)) < mapInCenterOffset) {
        centering.Stop();
        GoOn();
    } else {
        CenterSelectedMap();
    }
}

void MapSelectionScrollbar::GoOn() {
    const MapSelector* tile = SelectedMap();
    if (!tile) return;
    // Off centre with no routine running, the player has scrolled away from his choice, so the row
    // first returns to it and no battle starts. While that return lasts, further taps only renew
    // it. If the row is still moving to a tile just chosen, isReturning is false and the tap goes
    // straight on.
    isReturning = !IsCentered() && (isReturning || centering.IsDone());
    if (isReturning) return CenterSelectedMap();
    *ProfileInfo::lastMapId = static_cast<int>(tile->MapId);
    // In these three games, with consumables enabled, their page comes before the battle;
    // otherwise the hangar enters the map at once.
    if (GameData::IsGame(Game::Polvrek | Game::Lumisk | Game::Gathmor) && *GameData::isConsumableEnabled) {
        GameData::PrevPage->clear(); // from here the page leads into the battle
        GUIPager::SetActivePage("ConsumablesPage");
    } else if (HangarController* hangar = HangarController::Instance()) {
        hangar->EnterBattle(tile->MapId);
    }
}

} // namespace game
