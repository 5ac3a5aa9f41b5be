#pragma once
#include <string>

#include "engine/storage/Folder.h"
#include "engine/value/Value.h"
#include "server/ServerClock.h"

namespace server {

/// A JSON file written by hand. Throws with file and line when it is missing or can't be read.
engine::Value ReadContent(const engine::Folder& folder, const std::string& file);
/// The same for a file anywhere.
engine::Value ReadSettings(const std::string& path);

/// What designers set for the server, read once at its start from `content/server/`.
struct ServerContent {
    /// The options of a `sibling` are laid over the product's own, and `changedOptions` over both.
    ServerContent(const std::string& folder, const engine::Value& changedOptions, const std::string& sibling = "");

    /// The options as a game gets them, with the end of the running week wherever they say "endTime": "week".
    engine::Value OptionsAt(UnixSecond now) const;
    /// The texts that games lay over their own, as JSON. `file` names the language: "client.en.json".
    std::string Translations(const std::string& file) const;

    engine::Folder folder;
    engine::Value options;    ///< what every game gets at its start
    engine::Value newProfile; ///< what a new player owns
    engine::Value battle;     ///< bonuses, names of bots, rewards

private:
    engine::Value siblingTexts = engine::Value::Table(); ///< by file: what reads otherwise for its vehicle
};

} // namespace server
