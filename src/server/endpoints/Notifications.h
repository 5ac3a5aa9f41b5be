#pragma once
#include "server/Call.h"

namespace server {

/// Puts the options' messages into the profile, each once: those with a higher id than he was ever given.
void DeliverNotifications(Call& call);

} // namespace server
