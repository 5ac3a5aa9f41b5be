#pragma once
#include <vector>

#include "engine/core/PerApp.h"
#include "engine/core/Ref.h"

namespace game {

class IClipMakerStarter;
class IHidderUI;
class SceneClip;

/// Keeps the clips in their order, and starts the first one when the starter says that the cast is in place.
class ClipManager {
public:
    /// Clips of equal order stay as they were added.
    static void AddScene(SceneClip* scene);
    // The nearest one that its author has not switched off; null when there is none.
    static SceneClip* GetPrevScene(const SceneClip* scene);
    static SceneClip* GetNextScene(const SceneClip* scene);

private:
    static void SetUp();
    static void BeginPlay();
    static int GetIndex(const SceneClip* scene);
    static SceneClip* FindAllowed(int from, int step);

    static inline engine::PerApp<bool> isSetUp{false};
    static inline engine::PerApp<engine::Ref<IClipMakerStarter>> starter;
    static inline engine::PerApp<engine::Ref<IHidderUI>> hidder;
    static inline engine::PerApp<std::vector<engine::Ref<SceneClip>>> scenes;
};

} // namespace game
