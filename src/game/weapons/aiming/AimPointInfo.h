#pragma once
#include "engine/physics/RayHit.h"

namespace game {

class VehicleController;

/// What a vehicle that aims by itself has found.
struct AimPointInfo {
    engine::Vector3 point{0};
    engine::RayHit hit{};
    engine::Ref<VehicleController> target{};
    bool critZone = false;

    bool IsEmpty() const { return !target; }
};

} // namespace game
