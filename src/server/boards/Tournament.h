#pragma once
#include "server/Call.h"

namespace server {

/// When the week of this moment ends: its boards, its sales, and the sum of the stakes that one can win in it.
UnixSecond EndOfWeek(UnixSecond moment);

/// Pays the call's player the prizes that he has won in weeks gone by, each once. "weeklyAwards" of his profile tells
/// his game of them, by area, until the game has got that profile.
void PayWeeklyAwards(Call& call);

} // namespace server
