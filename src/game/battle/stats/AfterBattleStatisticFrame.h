#pragma once
#include <string_view>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// One figure of the battle with its name.
class BattleStatisticsFrameRow : public engine::Component {
public:
    engine::Ref<engine::Ui2dTextMesh> statFieldName = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> statValue = engine::needed;

    BOOST_DESCRIBE_CLASS(BattleStatisticsFrameRow, (engine::Component), (statFieldName, statValue), (), ())
};

/// The column of the player's figures on the page after a battle. Those that are 0 take no place.
class AfterBattleStatisticFrame : public engine::Component {
public:
    float interval = 60; ///< from row to row
    engine::Template<BattleStatisticsFrameRow> battleStatisticsFrameRow = engine::needed;
    engine::Ref<engine::SceneObject> columnWrapper = engine::needed;
    engine::Ref<engine::SceneObject> lblBattleStatistics = engine::needed; ///< the title

    engine::Ref<BattleStatisticsFrameRow> DamageRow, ShotsAmountRow, HitsAmountRow, AccuracyRow, FragsRow, MileageRow,
        DeathsRow;

    void FillStatisticFrame();
    /// Hides a column without rows, and its title.
    void CheckIfFrameIsEmpty();
    BattleStatisticsFrameRow* CreateRow(int statValue, std::string_view localizationKey);
    bool NotEmpty() const { return notEmpty; }

    BOOST_DESCRIBE_CLASS(AfterBattleStatisticFrame, (engine::Component),
                         (interval, battleStatisticsFrameRow, columnWrapper, lblBattleStatistics), (), ())

private:
    engine::Vector3 nextRowLocalPos{};
    bool notEmpty = false;
};

} // namespace game
