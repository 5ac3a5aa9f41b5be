/*
 * Fills a map tile from its catalogue entry and keeps it either open or locked. Init copies the
 * entry's data, names labels and pictures after the map and ends in SetLocker, which weighs that
 * data against the player's level. SetLocker also writes localized text, so a language change runs
 * it again. A click on an open tile is passed to the row, which brings the tile to the middle.
 */
#include "game/hangar/maps/MapSelector.h"

#include "game/battle/flow/GameManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/MapInfo.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/maps/MapSelectionScrollbar.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/ui/sprites/AtlasesManager.h"

namespace game {

using namespace engine;

void MapSelector::Init(const MapInfo& map) {
    // Here, since a tile on a page that was never shown is not created yet.
    playersCountWrapper->SetActive(false);
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&MapSelector::SetLocker>(this));
    MapId = map.id;
    MapLevel = map.mapLevel;
    FuelRequired = map.fuelRequired;
    IsMapEnabledOnTheServer = map.isEnabled;

    const std::string name = NameOf(MapId);
    Object().name = name;
    for (const Ref<Ui2dTextMesh>& label : mapNameLabels) {
        if (!label) continue;
        label->Object().name = name; // the key of its text
        label->Object().GetOrAdd<LabelLocalizationAgent>();
    }
    const Asset<Ui2dCollection> previews = AtlasesManager::GetAtlasDataById(AtlasId::SplashScreens);
    for (const Ref<Ui2dSprite>& sprite : mapPreviewSprites) {
        // The tile of random_map keeps the picture it was built with.
        if (sprite && previews && MapId != GameManager::MapId::random_map) {
            sprite->SetSprite(previews, "Map_Selection_" + name);
        }
    }
    // Comes last, since it reads the level, the fuel and the server's flag stored above.
    SetLocker();
}

bool MapSelector::IsPlayerLevelEnoughToPlayThisMap() const { return ProfileInfo::Level() >= MapLevel; }

// With MapLevel 5 a player of level 4 sees the lock; at level 5 the tile opens, provided that the
// server has the map enabled.
void MapSelector::SetLocker() {
    const bool isOpen = IsMapAvailableForPlay();
    if (locker) locker->SetActive(!isOpen);
    if (disablerScript) disablerScript->SetActivated(isOpen);
    mapLevelWrapper->SetActive(!isOpen);
    fuelRequiredWrapper->SetActive(isOpen);

    const Handler<Ui2dItem&> onClick = On<&MapSelector::OnClick>(this);
    UiItem()->SetEnabled(isOpen); // fingers reach the scroll area behind a locked tile
    // Taken off before it may be added again, so that repeated calls do not pile up handlers and a
    // tile that becomes locked loses its own.
    UiItem()->OnClick.Remove(onClick);
    if (isOpen) {
        UiItem()->OnClick.Add(onClick);
        lblFuelRequired->SetText(std::to_string(FuelRequired));
    } else if (!IsMapEnabledOnTheServer) {
        // Tested before the level: a map that the server holds back shows this text even to a
        // player whose level is too low as well.
        lblMapAvailabilityLevel->SetText(Localizer::GetText("lblMapSoon"));
    } else if (setTo_lblMapAvailabilityLevel_OnlyMapLevel) {
        lblMapAvailabilityLevel->SetText(std::to_string(MapLevel));
    } else {
        lblMapAvailabilityLevel->SetText(Localizer::GetText("lblMapAvailabilityLevel", MapLevel));
    }
}

void MapSelector::SetPlayersCount(int count, bool showWaitingIndicator) {
    const bool isShown = IsMapAvailableForPlay() && MapId != GameManager::MapId::random_map;
    playersCountWrapper->SetActive(isShown);
    if (!isShown) return;
    lblPlayersCount->SetText(showWaitingIndicator ? "" : std::to_string(count));
    if (waitingIndicator) waitingIndicator->SetActive(showWaitingIndicator);
}

void MapSelector::OnClick() {
    if (MapSelectionScrollbar* row = MapSelectionScrollbar::Instance()) row->SelectedItemToCenter(*this);
}

} // namespace game
