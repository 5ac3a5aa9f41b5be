/*
 * Holds the clips of the hangar's interface, with a field for each SoundUIType. Callers ask by
 * kind, for the clip itself or to have it played, and never name a field.
 */
#pragma once
#include <boost/describe/class.hpp>

#include "engine/audio/AudioClip.h"
#include "engine/content/Asset.h"
#include "engine/value/Enum.h"

namespace game {

// Each value has a clip field below of the same name and in the same order, so a new kind needs a
// field and a place in the describe list.
ENUM(SoundUIType, int, DefaultClick = 0, ToBattle = 1, Back = 2, Select = 3, Enter = 4, Next = 5, Buying = 6,
     ModuleInstall = 7, RobotInstall = 8, SetMap = 9)

/// The sounds of the hangar's interface, by kind.
class SoundsUILibrary {
public:
    using Clip = engine::Asset<engine::AudioClip>;

    Clip defaultClick;
    Clip toBattle;
    Clip back;
    Clip select;
    Clip enter;
    Clip next;
    Clip buying;
    Clip moduleInstall;
    Clip robotInstall;
    Clip setMap;

    Clip GetAudioClip(SoundUIType type) const;
    void Play(SoundUIType type) const;
    /// From the hangar's library; nothing outside the hangar.
    static void PlayInHangar(SoundUIType type);

    BOOST_DESCRIBE_CLASS(SoundsUILibrary, (),
                         (defaultClick, toBattle, back, select, enter, next, buying, moduleInstall, robotInstall,
                          setMap),
                         (), ())
};

} // namespace game
