#pragma once
#include "server/Call.h"

namespace server {

/// Adds to the time for which the player is a VIP; `Call::IsVip` tells whether he is one. It brings him more silver and
/// experience (BattleRewards.cpp), larger rewards of tasks (DailyTasks.cpp), a larger tank (FuelTank.cpp), free
/// returns to a battle (BattlePurchases.cpp), goods of his own (Catalogue.cpp) and no adverts (endpoints/Ads.cpp).
void GiveVipTime(Call& call, std::int64_t seconds);

} // namespace server
