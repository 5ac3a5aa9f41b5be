#pragma once
#include "engine/core/Log.h"

namespace engine {

/// What threads without an App, as those of a server, write to the terminal: from this level up. Otherwise all of it.
void PrintWithoutApp(LogLevel least);

} // namespace engine
