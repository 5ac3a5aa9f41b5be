/*
 * Builds the column of battle figures from BattleServer's result. Each figure becomes a row, and
 * the rows above 0 are stacked downwards in the order of their creation, so the order of calls in
 * FillStatisticFrame is the order on screen. The rows share the next free position and the flag
 * that one is shown. Neither is reset, so fill the frame once, and call CheckIfFrameIsEmpty only
 * afterwards.
 */
#include "game/battle/stats/AfterBattleStatisticFrame.h"

#include "engine/content/Content.h"
#include "engine/math/Numbers.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/localization/Localizer.h"
#include "game/net/server/BattleServer.h"

namespace game {

using namespace engine;

void AfterBattleStatisticFrame::FillStatisticFrame() {
    const Http::BattleResult& result = BattleServer::Instance().result;
    AccuracyRow = CreateRow(result.Accuracy(), "lblAccuracyInBattle");
    DeathsRow = CreateRow(result.deaths, "lblDeathsInBattle");
    FragsRow = CreateRow(result.frags, "lblFragsInBattle");
    HitsAmountRow = CreateRow(result.hits, "lblHitsInBattle");
    // Cut to a whole number first, so a mileage of 0.8 counts as 0 and its row stays hidden.
    MileageRow = CreateRow(Truncate(result.mileage), "lblMileageInBattle");
    ShotsAmountRow = CreateRow(result.shoots, "lblShootsInBattle");
    DamageRow = CreateRow(result.givenDamage, "lblGivenDemage");
}

void AfterBattleStatisticFrame::CheckIfFrameIsEmpty() {
    lblBattleStatistics->SetActive(notEmpty);
    columnWrapper->SetActive(notEmpty);
}

BattleStatisticsFrameRow* AfterBattleStatisticFrame::CreateRow(int statValue, std::string_view localizationKey) {
    BattleStatisticsFrameRow& row = Content::Instantiate(*battleStatisticsFrameRow, columnWrapper.Get());
    row.statValue->SetText(MiscTools::GetCultureSpecificFormatOfNumber(statValue));
    row.statFieldName->SetText(Localizer::GetText(localizationKey));
    if (statValue < 1) {
        row.Object().SetActive(false);
    } else {
        // Only a shown row moves the position on: with an interval of 60 the rows stand at y 0,
        // -60, -120, without gaps for hidden ones.
        notEmpty = true;
        row.Object().SetLocalPosition(nextRowLocalPos);
        nextRowLocalPos.y -= interval;
    }
    return &row;
}

} // namespace game
