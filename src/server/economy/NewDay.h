#pragma once
#include "server/Call.h"

namespace server {

/// Gives the player all that comes back once a day, when his next one has begun.
void StartNewDay(Call& call);

} // namespace server
