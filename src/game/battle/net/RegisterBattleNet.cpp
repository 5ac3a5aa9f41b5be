/*
 * Adds the components of the battle's network code to the type registry that the caller passes in;
 * further ones join the same list.
 */
#include "engine/content/Describe.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/HighPingDetector.h"
#include "game/battle/net/NetworkOtherTransformView.h"
#include "game/battle/net/NetworkRateController.h"

namespace game {

void RegisterBattleNet(engine::Types& types) {
    types.Add<BattleConnectManager, HighPingDetector, NetworkOtherTransformView, NetworkRateController>();
}

} // namespace game
