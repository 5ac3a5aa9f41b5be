#pragma once
#include <vector>

#include "game/audio/interface/BaseSoundItem.h"
#include "game/audio/interface/SoundsUILibrary.h"

namespace game {

/// Clicks with a clip of its own.
class SoundItem : public BaseSoundItem {
public:
    engine::Asset<engine::AudioClip> clickButtonSound;

    BOOST_DESCRIBE_CLASS(SoundItem, (BaseSoundItem), (clickButtonSound), (), ())

protected:
    void PlayClickSound() override;
};

/// Clicks with one of several clips.
class RandomSoundItem : public BaseSoundItem {
public:
    std::vector<engine::Asset<engine::AudioClip>> clickButtonSounds;

    BOOST_DESCRIBE_CLASS(RandomSoundItem, (BaseSoundItem), (clickButtonSounds), (), ())

protected:
    void PlayClickSound() override;
};

/// Clicks with a clip of the hangar's library; silent outside the hangar.
class UISoundItem : public BaseSoundItem {
public:
    SoundUIType soundUiType = SoundUIType::DefaultClick;

    BOOST_DESCRIBE_CLASS(UISoundItem, (BaseSoundItem), (soundUiType), (), ())

protected:
    void PlayClickSound() override;
};

} // namespace game
