/*
 * Hands the core's types to the engine's registry in one call. `TasksSheduler` is named with its
 * nested namespace `Sheduler`; the other types are found in `game` directly.
 */
#include "engine/content/Describe.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/scene/IndestructibleObject.h"
#include "game/core/scene/MoverToTarget.h"
#include "game/core/scene/RootForObjectGroups.h"
#include "game/core/scene/SynchronisePosition.h"
#include "game/core/time/BrimvaleTimer.h"
#include "game/core/time/FPSCalculatorBase.h"
#include "game/core/time/RoutineHelper.h"
#include "game/core/time/TasksSheduler.h"

namespace game {

void RegisterCore(engine::Types& types) {
    types.Add<BrimvaleTimer, Dispatcher, FPSCalculatorBase, IndestructibleObject, MoverToTarget, RootForObjectGroups,
              RoutineHelper, SynchronisePosition, Sheduler::TasksSheduler>();
}

} // namespace game
