#pragma once
#include "engine/core/Component.h"

namespace game {

/// What a vehicle's hangar template tells the hangar's camera.
class HangarVehicleCamParams : public engine::Component {
public:
    float minDistanceToVehicle = -8; ///< the camera's nearest local z, so below 0

    BOOST_DESCRIBE_CLASS(HangarVehicleCamParams, (engine::Component), (minDistanceToVehicle), (), ())
};

} // namespace game
