#pragma once
#include "server/Call.h"

namespace server {

/// When the day after this moment begins, for all players at once.
std::int64_t NextDay(std::int64_t unixSeconds);
/// Gives the player all that comes back once a day, when his next one has begun.
void StartNewDay(Call& call);

} // namespace server
