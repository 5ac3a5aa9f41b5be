#pragma once
#include <boost/describe/class.hpp>
#include <string_view>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/content/Asset.h"

namespace game {

enum class VehicleClass : int;

/// Clips by the size of a robot. A class without clips takes the default.
class VehicleClassSoundLibrary {
public:
    using Clip = engine::Asset<engine::AudioClip>;

    Clip defaultStepSound;
    std::vector<Clip> soundForSmallClass;
    std::vector<Clip> soundForMediumClass;
    std::vector<Clip> soundForBigClass;
    std::vector<Clip> soundForFighterClass;

    BOOST_DESCRIBE_CLASS(VehicleClassSoundLibrary, (),
                         (defaultStepSound, soundForSmallClass, soundForMediumClass, soundForBigClass,
                          soundForFighterClass),
                         (), ())

protected:
    /// `library` names the asker in the error line for an unknown class.
    Clip Pick(VehicleClass vehicleClass, std::string_view library) const;
};

class StepSoundLibrary : public VehicleClassSoundLibrary {
public:
    Clip GetClipForPlayingByVehicleClass(VehicleClass vehicleClass) const {
        return Pick(vehicleClass, "StepSoundLibrary");
    }

    BOOST_DESCRIBE_CLASS(StepSoundLibrary, (VehicleClassSoundLibrary), (), (), ())
};

} // namespace game
