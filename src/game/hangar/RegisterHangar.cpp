#include "game/hangar/RegisterHangar.h"

#include "engine/content/Describe.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/ui2d/Ui2dCamera.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/hangar/FuelBarManager.h"
#include "game/hangar/HangarController.h"
#include "game/ui/ActivationScript.h"
#include "game/ui/ProgressBar.h"
#include "game/vehicles/RobotToWeaponTypeMap.h"

namespace game {

void RegisterHangar(engine::Types& types) { types.Add<HangarController, FuelBarManager, RobotToWeaponTypeMap>(); }

} // namespace game
