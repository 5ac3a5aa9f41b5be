#include "game/core/RegisterCore.h"

#include "engine/content/Describe.h"
#include "engine/core/SceneObject.h"
#include "game/core/BrimvaleTimer.h"
#include "game/core/Dispatcher.h"
#include "game/core/FPSCalculatorBase.h"
#include "game/core/IndestructibleObject.h"
#include "game/core/MoverToTarget.h"
#include "game/core/RootForObjectGroups.h"
#include "game/core/RoutineHelper.h"
#include "game/core/SynchronisePosition.h"
#include "game/core/TasksSheduler.h"

namespace game {

void RegisterCore(engine::Types& types) {
    types.Add<BrimvaleTimer, Dispatcher, FPSCalculatorBase, IndestructibleObject, MoverToTarget, RootForObjectGroups,
              RoutineHelper, SynchronisePosition, Sheduler::TasksSheduler>();
}

} // namespace game
