/*
 * Puts a player into clip mode, lets the scripted scenes run and records when each of their tasks
 * starts. PlayClips comes after StartInClipMode, whose wait for the spawned cast must be over,
 * because the task adapters it watches are gathered once, at its start. Its work is done in the
 * condition that Stage::Await keeps asking: the same check takes cues, saves pictures and decides
 * whether the scenes are over.
 */
#include "app/playtest/ClipRun.h"

#include <filesystem>

#include "engine/markers/MarkerView.h"
#include "game/core/MiscTools.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/tools/clipmaker/SceneClip.h"
#include "game/tools/clipmaker/SpawnDispatcher.h"
#include "game/tools/clipmaker/tasks/TaskAdapter.h"

namespace playtest {

using namespace engine;

Player& StartInClipMode(Stage& stage, PlayerOptions options) {
    Player& player = stage.Add(std::move(options));
    player.In([] { game::ClipMakerData::TempData->ActiveClipMode = true; });
    stage.Await(
        "the cast of the scripted scenes", [&] { return player.In(game::SpawnDispatcher::EndedSpawn); }, 60);
    // The name of the scene begins like that of neither hangar nor battle, which the game remarks on.
    std::erase_if(stage.errors, [](const std::string& line) { return line.ends_with("scene name scn_clip_make"); });
    return player;
}

void ShowMarkers(Player& player) {
    const App::Scope scope(player.Game());
    auto& view = player.Game().Create("Markers").Add<MarkerView>();
    // The bits are added to those the view already has, Bot1 and Bot9 included.
    for (int layer = Layers::Bot1; layer <= Layers::Bot9; ++layer) view.physicsShapes.bits |= Layers::Bit(layer);
    for (game::TaskAdapter* adapter : player.Game().FindAll<game::TaskAdapter>()) adapter->AddIcon();
}

std::vector<Cue> PlayClips(Stage& stage, Player& player, const std::string& picturesFolder) {
    constexpr double LONGEST = 600; // seconds
    if (!picturesFolder.empty()) std::filesystem::create_directories(picturesFolder);
    const double start = stage.Seconds();
    std::vector<Cue> cues;
    int pictures = 0;
    std::vector<game::TaskAdapter*> waiting = player.Game().FindAll<game::TaskAdapter>();
    const auto isOver = [&] {
        const App::Scope scope(player.Game());
        const double seconds = stage.Seconds() - start;
        // An adapter leaves the list in the check that notes it, so a task gives at most one cue.
        std::erase_if(waiting, [&](const game::TaskAdapter* adapter) {
            const bool hasStarted = adapter->HasStarted();
            if (hasStarted) cues.push_back({seconds, game::MiscTools::GetFullTransformName(&adapter->Object())});
            return hasStarted;
        });
        // The first picture is due at 1 second and becomes 001.png, the second at 2; one check
        // saves at most one.
        if (!picturesFolder.empty() && seconds >= pictures + 1) {
            player.SavePicture(fmt::format("{}/{:03}.png", picturesFolder, ++pictures));
        }
        // A clip that may not play counts as over, or it would hold up the wait until the limit.
        return std::ranges::all_of(player.Game().FindAll<game::SceneClip>(), [](const game::SceneClip* clip) {
            return clip->Complete() || !clip->UserAllowedPlay();
        });
    };
    stage.Await("the end of the scripted scenes", isOver, LONGEST);
    return cues;
}

} // namespace playtest
