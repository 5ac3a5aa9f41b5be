#pragma once
#include <boost/describe/class.hpp>
#include <vector>

#include "game/audio/SoundGroup.h"

namespace game {

struct CustomVolumeSettings {
    SoundGroup Group = SoundGroup::None;
    float VolumeCoeff = 1;

    BOOST_DESCRIBE_CLASS(CustomVolumeSettings, (), (Group, VolumeCoeff), (), ())
};

/// Volume factors by sound group.
class SpecialSoundCoeffsLibrary {
public:
    std::vector<CustomVolumeSettings> SpeecialGroups;

    /// Every group plays at the plain sound volume, whatever the table says.
    float GetVolumeForType(SoundGroup /*group*/) const { return 1; }

    BOOST_DESCRIBE_CLASS(SpecialSoundCoeffsLibrary, (), (SpeecialGroups), (), ())
};

} // namespace game
