#pragma once
#include "server/Call.h"

namespace server {

// The wheel of fortune: so many spins a day, each for a gift.

/// A day begins for him: he has all spins again.
void RenewWheel(Call& call);
// Asked again for what is done already, these succeed and change nothing.
void RollWheel(Call& call);
void TakeWheelAward(Call& call);

} // namespace server
