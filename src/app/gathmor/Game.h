#pragma once
#include <string>
#include <vector>

#include "engine/core/App.h"
#include "engine/value/Value.h"
#include "game/net/server/KnownServers.h"

namespace gathmor {

/// Where a copy of the game finds its servers when they are not those of its settings.
struct ServerAddresses {
    std::string game; ///< host and port
    std::string rooms;
    std::string protocol{}; ///< empty: that of the settings
};

/// Where a start leads.
struct Destination {
    /// The id that one server gave to this device must never reach another, so each has a folder of its own: the first
    /// by whose address it was played on.
    std::string dataFolder;
    ServerAddresses addresses;
    bool needsLocalServers = false; ///< whose addresses are known once they run
    game::KnownServers knownServers{};
};

/// The server that the player names, else those of his own settings file (none without one), else local ones. A game
/// may begin anew in another data folder; it finds `formerFolders`, those that it has left, no more.
Destination ChooseDestination(const std::string& dataFolder, ServerAddresses named, const engine::Value& ownSettings,
                              const std::vector<std::string>& formerFolders = {});

/// Options for the whole game: its content is what stands in the current folder, all but the built-in part comes in
/// bundles.
engine::AppOptions GameOptions(const std::string& dataFolder);

/// Begins the game in the current App, with the first scene.
void OpenGame(const engine::Value& settings, const ServerAddresses& addresses, game::KnownServers knownServers = {});

/// Options for a developers' scene, which needs no server: all content is read from this folder.
engine::AppOptions DeveloperSceneOptions(const std::string& contentFolder);

/// Loads a scene of content/dev in the current App, in place of the game, and runs its first frame. Throws when there
/// is no such scene.
void OpenDeveloperScene(const std::string& name);

} // namespace gathmor
