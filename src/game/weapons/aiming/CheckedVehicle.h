/*
 * Describes one vehicle considered in an aiming pass and the heights at which it can be aimed at.
 */
#pragma once
#include "engine/math/Bounds.h"
#include "engine/value/Enum.h"

namespace game {

class VehicleController;

ENUM(BoundsVertZone, int, None = 0, Bottom = 1, Center = 2, Top = 3)

/// A candidate of one aiming pass.
struct CheckedVehicle {
    static constexpr float DISTANCE_FROM_CENTER_IN_AIMING_IN_PERCENT_OF_MAX = 0.7f;

    VehicleController* vehicle = nullptr;
    engine::Bounds bounds;
    float sqrDistance = 0; ///< from the one who aims

    // Stays inside the bounds: with the centre at height 1 and a vertical extent of 1, Top is at
    // 1.7 and Bottom at 0.3; other zones give the centre.
    engine::Vector3 GetPointForAimingByZone(BoundsVertZone zone) const {
        const float side = zone == BoundsVertZone::Top ? 1.0f : zone == BoundsVertZone::Bottom ? -1.0f : 0.0f;
        return bounds.center +
               engine::UP * (side * bounds.extents.y * DISTANCE_FROM_CENTER_IN_AIMING_IN_PERCENT_OF_MAX);
    }
};

} // namespace game
