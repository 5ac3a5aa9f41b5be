#pragma once
#include <string>

#include "engine/core/App.h"
#include "engine/value/Value.h"

namespace gathmor {

/// Where a copy of the game finds its servers when they are not those of its settings.
struct ServerAddresses {
    std::string game; ///< host and port
    std::string rooms;
};

/// Options for the whole game: its content is what stands in the current folder, all but the built-in part comes in
/// bundles.
engine::AppOptions GameOptions(const std::string& dataFolder);

/// Begins the game in the current App, with the first scene.
void OpenGame(const engine::Value& settings, const ServerAddresses& addresses);

} // namespace gathmor
