/*
 * Adds the component types of the hangar itself to the engine's type registry, so that a single
 * call makes them known to it.
 */
#include "engine/content/Describe.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/ui2d/Ui2dCamera.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/audio/interface/SoundsUILibrary.h"
#include "game/hangar/FuelBarManager.h"
#include "game/hangar/FuelBarOfCans.h"
#include "game/hangar/HangarCameraController.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/VehicleStorage.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/ui/prices/SaleSticker.h"
#include "game/ui/state/ActivationScript.h"
#include "game/vehicles/robot/RobotToWeaponTypeMap.h"

namespace game {

void RegisterHangar(engine::Types& types) {
    // The types are template arguments, so this call adds only those named in it; a new component
    // has to be put in the list by hand.
    types.Add<HangarController, HangarCameraController, VehicleStorage, FuelBarManager, FuelBarManagerZN,
              FuelBarManagerZD>();
}

} // namespace game
