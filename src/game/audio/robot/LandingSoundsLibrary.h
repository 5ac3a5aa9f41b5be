#pragma once
#include "game/audio/robot/StepSoundLibrary.h"

namespace game {

/// What a robot sounds like when it lands after a fall.
class LandingSoundsLibrary : public VehicleClassSoundLibrary {
public:
    Clip GetClipForPlayingByVehicleClass(VehicleClass vehicleClass) const {
        return Pick(vehicleClass, "LandingSoundsLibrary");
    }

    BOOST_DESCRIBE_CLASS(LandingSoundsLibrary, (VehicleClassSoundLibrary), (), (), ())
};

} // namespace game
