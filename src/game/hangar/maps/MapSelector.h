/*
 * Declares a map tile whose widgets are wired through the described members and whose map data
 * arrives through Init. The lock, the fuel price and the click all follow from
 * IsMapAvailableForPlay, so the stored data must be set before SetLocker or SetPlayersCount has a
 * meaningful result. References marked as needed are used without a null test; the others may be
 * left empty.
 */
#pragma once
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggle.h"
#include "game/battle/flow/GameManager.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/indicators/WaitingIndicatorBase.h"

namespace game {

class MapInfo;

/// A tile of the map selection: name, picture, fuel, players; a lock while the player may not go there.
class MapSelector : public engine::Component {
public:
    std::vector<engine::Ref<engine::Ui2dTextMesh>> mapNameLabels;
    engine::Ref<engine::SceneObject> locker;
    engine::Ref<ActivatedUpDownButton> disablerScript;
    engine::Ref<engine::SceneObject> mapLevelWrapper = engine::needed;     ///< shown on a locked map
    engine::Ref<engine::SceneObject> fuelRequiredWrapper = engine::needed; ///< shown on an open one
    std::vector<engine::Ref<engine::Ui2dSprite>> mapPreviewSprites;
    engine::Ref<engine::Ui2dTextMesh> lblMapAvailabilityLevel = engine::needed;
    bool setTo_lblMapAvailabilityLevel_OnlyMapLevel = false; ///< the number alone, without a sentence
    engine::Ref<engine::Ui2dTextMesh> lblFuelRequired = engine::needed;
    engine::Ref<engine::SceneObject> playersCountWrapper = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblPlayersCount = engine::needed;
    engine::Ref<WaitingIndicatorBase> waitingIndicator;

    engine::Ui2dItem* UiItem() const { return Object().Get<engine::Ui2dItem>(); }
    engine::Ui2dToggle* UiToggleButton() const { return Object().Get<engine::Ui2dToggle>(); }
    // Init sets this and the three values below. Until then the server's flag is false, so the
    // tile counts as locked.
    GameManager::MapId MapId = GameManager::MapId::LoadingScene;
    int MapLevel = 0;
    int FuelRequired = 0;
    bool IsMapEnabledOnTheServer = false;
    bool IsPlayerLevelEnoughToPlayThisMap() const;
    bool IsMapAvailableForPlay() const { return IsPlayerLevelEnoughToPlayThisMap() && IsMapEnabledOnTheServer; }

    void Init(const MapInfo& map);
    // To be run again when the player's level or the stored map data changes; the class itself
    // runs it from Init and on a language change.
    void SetLocker();
    // A count of 12 is written as 12, or left blank while the indicator is shown. On a locked tile
    // and on random_map the whole wrapper is hidden.
    void SetPlayersCount(int count, bool showWaitingIndicator);

    BOOST_DESCRIBE_CLASS(MapSelector, (engine::Component),
                         (mapNameLabels, locker, disablerScript, mapLevelWrapper, fuelRequiredWrapper,
                          mapPreviewSprites, lblMapAvailabilityLevel, setTo_lblMapAvailabilityLevel_OnlyMapLevel,
                          lblFuelRequired, playersCountWrapper, lblPlayersCount, waitingIndicator),
                         (), ())

private:
    // Connected by SetLocker only while the tile is open.
    void OnClick();
};

} // namespace game
