#pragma once
#include "server/Call.h"

namespace server {

/// Pays the call's player the prizes that he has won in weeks gone by, each once. "weeklyAwards" of his profile tells
/// his game of them, by area, until the game has got that profile.
void PayWeeklyAwards(Call& call);

} // namespace server
