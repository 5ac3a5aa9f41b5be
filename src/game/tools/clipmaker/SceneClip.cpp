/*
 * Drives the paths of one scene from the physics step and starts the next clip when they are all
 * complete. StartPlay sets playing and allowedPlay; EndPlay clears only playing, so looped paths
 * keep moving after the scene has ended.
 */
#include "game/tools/clipmaker/SceneClip.h"

#include "engine/core/SceneObject.h"
#include "game/tools/clipmaker/ClipManager.h"
#include "game/tools/clipmaker/PointsManager.h"

namespace game {

void SceneClip::OnCreated() {
    ClipManager::AddScene(this);
    playing = allowedPlay = false;
}

void SceneClip::OnStarted() {
    prevScene = ClipManager::GetPrevScene(this);
    nextScene = ClipManager::GetNextScene(this);
}

void SceneClip::OnPhysicsStep() {
    if (allowedPlay) {
        if (playing) Play();
        for (PointsManager* path : Paths()) {
            if (path->LoopPlay && path->AllowedPlay()) path->Play();
        }
    }
    if (!Complete()) return;
    EndPlay();
    // This is reached in every step after completion, so the two tests keep a next clip that is
    // running or done from being started again.
    if (nextScene && !nextScene->Playing() && !nextScene->Complete()) nextScene->StartPlay();
}

std::int16_t SceneClip::Play() {
    for (PointsManager* path : Paths()) {
        if (!path->LoopPlay && path->AllowedPlay() && !path->Complete()) path->Play();
    }
    return PercentPlay();
}

std::int16_t SceneClip::PercentPlay() const {
    std::vector<PointsManager*> paths = Paths();
    // Looped paths are left out because their progress falls back with each new pass.
    std::erase_if(paths, [](const PointsManager* path) { return path->LoopPlay; });
    return AveragePercent(paths, &PointsManager::PercentPlay);
}

bool SceneClip::Complete() const { return std::ranges::all_of(Paths(), &PointsManager::Complete); }

void SceneClip::SetHidden(bool value) {
    hidden = value;
    for (PointsManager* path : Paths()) path->SetHidden(value);
}

std::vector<PointsManager*> SceneClip::Paths() const { return Object().GetAllBelow<PointsManager>(); }

} // namespace game
