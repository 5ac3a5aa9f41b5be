/*
 * Hands the clip maker's settings, scene components and task adapters to the engine's type
 * registry in a single call, grouped by role.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "game/audio/robot/WeaponReloadSoundsLibrary.h"
#include "game/tools/clipmaker/ClipMakerStarterZGM.h"
#include "game/tools/clipmaker/FantomTarget.h"
#include "game/tools/clipmaker/PointActions.h"
#include "game/tools/clipmaker/PointsManager.h"
#include "game/tools/clipmaker/SceneClip.h"
#include "game/tools/clipmaker/SpawnZGM.h"
#include "game/tools/clipmaker/tasks/TaskAdapterKinds.h"

namespace game {

void RegisterClipMaker(engine::Types& types) {
    types.Add<ClipMakerSettings, ClipMakerTempData, ClipMakerStarterZGM, HidderUI_ZGM>();
    // The shared bases Spawn and Playable are not passed themselves, only classes built on them;
    // the same goes for TaskAdapter, the base through which PointActions looks up its tasks.
    types.Add<SceneClip, PointsManager, PointActions, SpawnZGM, FantomTarget>();
    types.Add<TaskAdapterChangeLayer, TaskAdapterForward, TaskAdapterMove, TaskAdapterRotateBody, TaskAdapterRotateLeg,
              TaskAdapterRotateRobot, TaskAdapterShot, TaskAdapterTeleport, TaskAdapterWait, TaskAdapterWaitCamera,
              TaskAdapterWaitCommand>();
}

} // namespace game
