#pragma once
#include "server/Call.h"

namespace server {

/// When the day after this moment begins, for all players at once.
UnixSecond NextDay(UnixSecond moment);
/// Gives the player all that comes back once a day, when his next one has begun.
void StartNewDay(Call& call);

} // namespace server
