#pragma once
#include <vector>

#include "engine/content/Template.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "game/core/scene/Singleton.h"
#include "game/hangar/maps/MapSelector.h"

namespace game {

/// Fills the map selection with a tile for each map of the server's list, and keeps its game-mode buttons in step with
/// the chosen mode.
class MapFramesCreator : public engine::Component, public Singleton<MapFramesCreator, SecondCopy::Replaces> {
public:
    engine::Template<MapSelector> mapSelectionFrameTemplate = engine::needed;
    engine::Ref<engine::SceneObject> mapsContainer = engine::needed;
    engine::Ref<engine::SceneObject> firstFramePos = engine::needed;
    float mapFramesOffset = 560;                                           ///< from tile to tile
    engine::Ref<engine::Ui2dScrollArea> scrollableArea = engine::needed;   ///< not read
    engine::Ref<engine::Ui2dToggleGroup> modeButtonGroup = engine::needed; ///< its buttons in the order of the modes

    /// In display order; empty without a creator.
    static std::vector<engine::Ref<MapSelector>> MapSelectionFrames();
    static int BtnIndexToGameMode(int index) { return index + 1; }

    void SetMapsList();
    /// Shows this tile as the chosen one.
    void Mark(const MapSelector& tile);
    void OnClickToNext();

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(MapFramesCreator, (engine::Component),
                         (mapSelectionFrameTemplate, mapsContainer, firstFramePos, mapFramesOffset, scrollableArea,
                          modeButtonGroup, OnClickToNext),
                         (), ())

private:
    void OnChoiceChanged();
    void OnGameModeChanged();
    void OnGameModeSelect();
    void UpdateGameModeButtons();

    std::vector<engine::Ref<MapSelector>> mapSelectionFrames;
    engine::Ref<engine::Ui2dToggleGroup> toggleBtnGroup; ///< marks one of the tiles
};

} // namespace game
