#pragma once
#include "server/Call.h"

namespace server {

// The bonus that a player gets for coming each day: a ladder of growing gifts.

/// A day begins for him: the next step.
void RenewDailyBonus(Call& call);
/// Asked again for what is paid already, it succeeds and pays nothing.
void TakeDailyBonus(Call& call);

} // namespace server
