/*
 * Hands eight battle statistics types to the engine's type table in one call: the counting
 * manager, the scoreboard with its row, and the frames shown after a battle with theirs.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/stats/AfterBattleIncomeFrame.h"
#include "game/battle/stats/AfterBattleStatistic.h"
#include "game/battle/stats/AfterBattleStatisticFrame.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/battle/stats/StatTable.h"
#include "game/battle/stats/StatTableRow.h"
#include "game/battle/ui/Counter.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/indicators/WaitingIndicatorBase.h"
#include "game/ui/layout/UniAlignerBase.h"

namespace game {

void RegisterBattleStats(engine::Types& types) {
    // The two frame rows have no header of their own name above; they come in through the others.
    types.Add<BattleStatisticsManager, StatTable, StatTableRow, AfterBattleStatistic, AfterBattleStatisticFrame,
              BattleStatisticsFrameRow, AfterBattleIncomeFrame, IncomeFrameRow>();
}

} // namespace game
