/*
 * Adds the battle's camera components, both the cameras and their helpers, to the set of types
 * that the caller passes in. It keeps nothing itself.
 */
#include "engine/content/Describe.h"
#include "game/battle/camera/CameraMoversLateTickCaller.h"
#include "game/battle/camera/SeeThrough.h"
#include "game/battle/camera/siblings/CameraObstacleController.h"
#include "game/battle/camera/siblings/CarCamera.h"
#include "game/battle/camera/siblings/EasyCamera.h"
#include "game/battle/camera/siblings/GroundCameraZR.h"
#include "game/battle/camera/siblings/HelicopterCameraController.h"
#include "game/battle/camera/siblings/TankCamera.h"
#include "game/battle/camera/siblings/VehicleCameraCollision.h"
#include "game/vehicles/VehicleController.h"

namespace game {

void RegisterCamera(engine::Types& types) {
    // As template arguments the types need their full definitions here; those of GroundCamera and
    // FlightCameraController come in with the headers of classes derived from them.
    types
        .Add<GroundCamera, GroundCameraZR, TankCamera, CarCamera, FlightCameraController, HelicopterCameraController>();
    types.Add<CameraMoversLateTickCaller, ComponentTransformShiftBasedOnTargetTransformAndVelocity,
              ObstacleMoveAlongAxis>();
    types.Add<CameraObstacleController, EasyCamera, SeeThrough, VehicleCameraCollision>();
}

} // namespace game
