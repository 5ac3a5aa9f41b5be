/*
 * Builds the row of map tiles from the server's list and ties the game-mode buttons to the chosen
 * mode. The row is thrown away and built anew once the hangar is ready, and again when the
 * player's level or the shop's items change. Tiles and toggles are kept in the same order, since a
 * tile is marked by its index. Centring and going on to battle are left to MapSelectionScrollbar.
 */
#include "game/hangar/maps/MapFramesCreator.h"

#include "engine/content/Content.h"
#include "game/battle/flow/GameManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/MapInfo.h"
#include "game/data/options/GameData.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/maps/MapSelectionScrollbar.h"
#include "game/hangar/pages/GUIPager.h"

namespace game {

using namespace engine;

void MapFramesCreator::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&MapFramesCreator::SetMapsList>(this));
    for (const EventId id : {EventId::PlayerLevelChanged, EventId::ShopManagerItemsLoaded})
        Dispatcher::Subscribe(id, On<&MapFramesCreator::OnChoiceChanged>(this));
    Dispatcher::Subscribe(EventId::GameModeChanged, On<&MapFramesCreator::OnGameModeChanged>(this));
    toggleBtnGroup = Object().Get<Ui2dToggleGroup>();
    modeButtonGroup->OnChanged.Add(On<&MapFramesCreator::OnGameModeSelect>(this));
    UpdateGameModeButtons();
}

void MapFramesCreator::OnDestroyed() { ReleaseInstance(); }

std::vector<Ref<MapSelector>> MapFramesCreator::MapSelectionFrames() {
    // The list is returned as a copy, so a caller's loop is not upset when SetMapsList rebuilds
    // the row.
    return *instance ? (*instance)->mapSelectionFrames : std::vector<Ref<MapSelector>>();
}

void MapFramesCreator::SetMapsList() {
    std::vector<std::shared_ptr<MapInfo>> maps;
    for (const auto& [id, map] : *GameData::allMapsDic) {
        // A random map is offered only if there are at least two available maps to draw from.
        const bool isChoice = id != GameManager::MapId::random_map || GameData::availableMapsDic->size() > 1;
        if (!map->isTutorialMap && isChoice) maps.push_back(map);
    }
    // Stable, so maps of equal order keep the sequence they have in allMapsDic.
    std::ranges::stable_sort(maps, {}, &MapInfo::order);

    for (const Ref<MapSelector>& tile : mapSelectionFrames) {
        if (tile) Destroy(tile->Object());
    }
    mapSelectionFrames.clear();
    std::vector<Ref<Ui2dToggle>> toggles;
    Vector3 position = firstFramePos->LocalPosition();
    for (const std::shared_ptr<MapInfo>& map : maps) {
        MapSelector& tile = Content::Instantiate(mapSelectionFrameTemplate, mapsContainer.Get());
        // Only x moves along the row: with a first x of 100 and an offset of 560, the tiles stand
        // at 100, 660 and 1220. The depth stays that of the template.
        tile.Object().SetLocalPosition({position.x, position.y, tile.Object().LocalPosition().z});
        tile.Init(*map);
        mapSelectionFrames.push_back(&tile);
        toggles.push_back(tile.UiToggleButton());
        position.x += mapFramesOffset;
    }
    // Must follow the order of mapSelectionFrames, from which Mark takes its index.
    toggleBtnGroup->SetToggles(toggles);
    OnGameModeChanged(); // no event tells of a mode that the hangar began with
    if (MapSelectionScrollbar* row = MapSelectionScrollbar::Instance()) row->CenterSelectedMap();
}

void MapFramesCreator::Mark(const MapSelector& tile) {
    const auto found = std::ranges::find(mapSelectionFrames, &tile, &Ref<MapSelector>::Get);
    toggleBtnGroup->SetSelectedIndex(static_cast<int>(found - mapSelectionFrames.begin()));
}

void MapFramesCreator::OnChoiceChanged() {
    // Before the hangar is ready there is nothing to rebuild; AfterHangarInit brings the first
    // list.
    if (HangarController::IsReady()) SetMapsList();
}

void MapFramesCreator::OnGameModeChanged() {
    // The reverse of BtnIndexToGameMode: mode 3 selects button 2. Mode 0 has no button of its own
    // and falls back to the first.
    modeButtonGroup->SetSelectedIndex(std::max(static_cast<int>(GameData::Mode()) - 1, 0));
    UpdateGameModeButtons();
}

void MapFramesCreator::OnGameModeSelect() {
    const auto mode = static_cast<GameData::GameMode>(BtnIndexToGameMode(modeButtonGroup->selectedIndex));
    // Setting the mode only when it differs keeps the button group and OnGameModeChanged from
    // answering each other.
    if (mode != GameData::Mode()) GameData::SetMode(mode);
}

void MapFramesCreator::UpdateGameModeButtons() {
    const std::vector<GameData::GameMode>& modes = *GameData::gameModes;
    // Without a list of modes the buttons stay as they are, rather than all being hidden.
    if (modes.empty()) return;
    int shown = 0;
    for (int i = 0; const Ref<Ui2dToggle>& button : modeButtonGroup->toggles) {
        // The index goes up for a missing button as well, so those after it keep their modes.
        const auto mode = static_cast<GameData::GameMode>(BtnIndexToGameMode(i++));
        const bool isOffered = std::ranges::find(modes, mode) != modes.end();
        if (button) button->Object().SetActive(isOffered);
        shown += isOffered ? 1 : 0;
    }
    // With a single mode there is nothing to choose, so the whole group goes.
    modeButtonGroup->Object().SetActive(shown > 1);
}

void MapFramesCreator::OnClickToNext() {
    if (MapSelectionScrollbar* row = MapSelectionScrollbar::Instance()) row->GoOn();
}

} // namespace game
