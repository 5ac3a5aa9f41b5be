#include "engine/content/Describe.h"
#include "game/battle/camera/CameraMoversLateTickCaller.h"
#include "game/battle/camera/CameraObstacleController.h"
#include "game/battle/camera/CarCamera.h"
#include "game/battle/camera/EasyCamera.h"
#include "game/battle/camera/GroundCameraZR.h"
#include "game/battle/camera/HelicopterCameraController.h"
#include "game/battle/camera/SeeThrough.h"
#include "game/battle/camera/TankCamera.h"
#include "game/battle/camera/VehicleCameraCollision.h"
#include "game/vehicles/VehicleController.h"

namespace game {

void RegisterCamera(engine::Types& types) {
    types
        .Add<GroundCamera, GroundCameraZR, TankCamera, CarCamera, FlightCameraController, HelicopterCameraController>();
    types.Add<CameraMoversLateTickCaller, ComponentTransformShiftBasedOnTargetTransformAndVelocity,
              ObstacleMoveAlongAxis>();
    types.Add<CameraObstacleController, EasyCamera, SeeThrough, VehicleCameraCollision>();
}

} // namespace game
