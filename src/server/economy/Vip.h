#pragma once
#include "server/Call.h"

namespace server {

// `Call::IsVip` tells whether a player is a VIP. Besides the following it brings him larger rewards of tasks
// (DailyTasks.cpp), a larger tank (FuelTank.cpp), free returns to a battle (BattleCharges.cpp), goods of his own
// (Catalogue.WhoMayBuy.cpp), a hangar of his own (HangarController.VipHangar.cpp) and no adverts (VideoRewards.cpp).
//
// When his time runs out, he keeps what he has bought as a VIP, and may use it: only the shops ask for VIP. The rest
// ends.

/// Adds to the time for which he is one.
void GiveVipTime(Call& call, std::int64_t seconds);
// What a battle earns a player who is a VIP when it ends, by what it earns others. The rates stand in his profile, at
// first those of new_profile.json.
int SilverOfVip(const Call& call, int silver);
int ExperienceOfVip(const Call& call, int experience);

} // namespace server
