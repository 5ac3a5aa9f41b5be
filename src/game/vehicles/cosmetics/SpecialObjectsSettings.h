/*
 * Maps vehicle ids to lists of special objects, searched linearly by id.
 */
#pragma once
#include <algorithm>
#include <vector>

#include "game/vehicles/cosmetics/SpecialObject.h"

namespace game {

/// Which vehicles carry which special objects.
class SpecialObjectsSettings {
public:
    struct VehicleObjectsPair {
        int vehicleId = 0;
        std::vector<SpecialObject> specialObjects;

        BOOST_DESCRIBE_CLASS(VehicleObjectsPair, (), (vehicleId, specialObjects), (), ())
    };

    std::vector<VehicleObjectsPair> objectsToVehicles;

    // The first pair with the id wins, so a second pair for the same vehicle has no effect. An
    // unlisted vehicle gets an empty list. The result is a copy, and changing it leaves the
    // settings as they are.
    std::vector<SpecialObject> GetObjectsByVehicleIdOrDefault(int vehicleId) const {
        const auto pair = std::ranges::find(objectsToVehicles, vehicleId, &VehicleObjectsPair::vehicleId);
        return pair == objectsToVehicles.end() ? std::vector<SpecialObject>() : pair->specialObjects;
    }

    BOOST_DESCRIBE_CLASS(SpecialObjectsSettings, (), (objectsToVehicles), (), ())
};

} // namespace game
