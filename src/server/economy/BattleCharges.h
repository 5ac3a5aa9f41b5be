#pragma once
#include "server/Call.h"

namespace server {

// What a player is charged for what he buys while his battle runs. The game has it at once and reports it, and the
// server charges its own price. What it does stands in the game's BattleController.BoughtForNextLife.cpp,
// BattleController.Respawn.cpp and BattleController.Prolongation.cpp.

/// To come back at once after a death.
void BuyEarlyRespawn(Call& call);
/// Damage or rate of fire.
void BuyBonusForNextLife(Call& call);
/// More time.
void BuyProlongation(Call& call);

} // namespace server
