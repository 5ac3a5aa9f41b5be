#pragma once
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/core/scene/Singleton.h"
#include "game/hangar/maps/MapSelector.h"

namespace game {

/// Scrolls the row of map tiles: the first tap on a tile brings it to the middle, the next one goes on to the battle.
/// A swipe selects, too: the button below the row speaks of the map that one sees above it.
class MapSelectionScrollbar : public engine::Component, public Singleton<MapSelectionScrollbar, SecondCopy::Replaces> {
public:
    float mapInCenterOffset = 20; ///< units from the middle within which a tile counts as centred
    float scrollingSpeed = 2;

    /// The tile tapped or swiped to last, else the first that can be played; null when there is none.
    static MapSelector* SelectedMap();

    engine::Ui2dScrollArea& ScrollableArea() const { return *Object().Get<engine::Ui2dScrollArea>(); }
    void SelectedItemToCenter(MapSelector& tile);
    bool IsCentered() const;
    /// Towards the battle on the selected map; first back to it from a locked one that was swiped to.
    void GoOn();
    /// Brings the selected tile to the middle and marks it.
    void CenterSelectedMap();

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(MapSelectionScrollbar, (engine::Component), (mapInCenterOffset, scrollingSpeed), (), ())

private:
    engine::Routine MovingSelectedItemToCenter();
    void SelectMapInTheMiddle();
    static float OffsetToCenter(const MapSelector* tile); ///< positive when the tile stands left of the middle

    GameManager::MapId selectedMapId = GameManager::MapId::LoadingScene; ///< until a tile is tapped
    engine::RoutineHandle centering;
    bool isSwiped = false;
    bool isReturning = false; ///< from a locked tile; a second click on the button waits for the end of that
};

} // namespace game
