/*
 * Holds one ordered list of clips per app and picks the one to play. The first AddScene also
 * fetches the starter and the interface hider and subscribes to the starter's event. That event
 * starts the first allowed clip, ends the subscription and hides the interface.
 */
#include "game/tools/clipmaker/ClipManager.h"

#include "engine/core/Log.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/tools/clipmaker/SceneClip.h"

namespace game {

using namespace engine;

void ClipManager::SetUp() {
    // The flag goes up before the lookups, so a starter that could not be made is not asked for
    // again.
    if (std::exchange(*isSetUp, true)) return;
    *starter = ClipMakerData::GetStarter();
    *hidder = ClipMakerData::GetHidderUI();
    if (*starter) (*starter)->BeginPlay.Add(On<&ClipManager::BeginPlay>());
}

void ClipManager::AddScene(SceneClip* scene) {
    SetUp();
    if (!scene) return Log::Error("Попытка добавить пустую сцену");
    // Dead references must go first, because the sort below reads Order through each one.
    std::erase_if(*scenes, [](const Ref<SceneClip>& clip) { return !clip; });
    scenes->emplace_back(scene);
    std::ranges::stable_sort(*scenes, {}, [](const Ref<SceneClip>& clip) { return clip->Order; });
}

SceneClip* ClipManager::GetPrevScene(const SceneClip* scene) { return FindAllowed(GetIndex(scene) - 1, -1); }
SceneClip* ClipManager::GetNextScene(const SceneClip* scene) { return FindAllowed(GetIndex(scene) + 1, 1); }

void ClipManager::BeginPlay() {
    if (SceneClip* first = FindAllowed(0, 1)) first->StartPlay();
    (*starter)->BeginPlay.Remove(On<&ClipManager::BeginPlay>());
    if (*hidder) (*hidder)->HideUI();
}

int ClipManager::GetIndex(const SceneClip* scene) {
    const auto found = std::ranges::find(*scenes, scene, &Ref<SceneClip>::Get);
    if (found != scenes->end()) return static_cast<int>(found - scenes->begin());
    Log::Error("Не найдена сцена в списке сценок");
    // From -1 GetPrevScene searches at -2 and finds nothing, while GetNextScene searches from 0
    // and gives the first allowed clip.
    return -1;
}

SceneClip* ClipManager::FindAllowed(int from, int step) {
    for (int i = from; i >= 0 && i < std::ssize(*scenes); i += step) {
        SceneClip* clip = (*scenes)[static_cast<std::size_t>(i)].Get();
        if (clip && clip->UserAllowedPlay()) return clip;
    }
    return nullptr;
}

} // namespace game
