#pragma once
#include "app/playtest/Stage.h"

namespace playtest {

/// The start of one task of a scripted scene.
struct Cue {
    double seconds = 0; ///< since the scenes began
    std::string task;   ///< "Meeting/Scout/Corner/Walk": clip, path, point and task
};

/// A veteran whose game goes straight to the scripted scenes; returns when their cast is in place.
Player& StartInClipMode(Stage& stage, PlayerOptions options = {});

/// What an author sees: spawners, points with the icons of their tasks, paths, and the colliders of bots.
void ShowMarkers(Player& player);

/// Plays until all clips are complete, with a picture for each second if a folder is given. Throws when they never are.
std::vector<Cue> PlayClips(Stage& stage, Player& player, const std::string& picturesFolder = {});

} // namespace playtest
