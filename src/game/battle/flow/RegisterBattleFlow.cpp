#include "game/battle/flow/RegisterBattleFlow.h"

#include "engine/content/Describe.h"
#include "game/battle/flow/BattleStandIn.h"

namespace game {

void RegisterBattleFlow(engine::Types& types) { types.Add<BattleStandIn>(); }

} // namespace game
