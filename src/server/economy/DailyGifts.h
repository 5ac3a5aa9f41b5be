#pragma once

#include "server/Call.h"

namespace server {

// What a player gets for coming: the bonus ladder, the wheel of fortune.

/// A day begins for him: the next step of the ladder, and all spins of the wheel.
void RenewDailyGifts(Call& call);
// Asked again for what is paid already, these succeed and pay nothing.
void TakeDailyBonus(Call& call);
void RollWheel(Call& call);
void TakeWheelAward(Call& call);
/// Brings a game up to date that missed the reply to a claim.
void TellHoldings(Call& call);

} // namespace server
