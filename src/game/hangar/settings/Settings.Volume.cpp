// How loud music and sounds are, at the first start and as the player sets them in the hangar. A battle plays at half
// of it (BattleSettings.h).
#include "game/hangar/settings/Settings.h"

#include "engine/ui2d/Ui2dSlider.h"
#include "game/audio/AmbientSounds.h"
#include "game/audio/AudioDispatcher.h"
#include "game/audio/MusicBox.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

// At the first start.
constexpr StoredSetting<float> Settings::MUSIC_VOLUME{"MusicVolume", 0.2f};
constexpr StoredSetting<float> Settings::SOUND_VOLUME{"SoundVolume", 0.5f};

float Settings::SoundVolume() {
    if (HasInstance()) return *soundVolume;
    return BattleSettings::HasInstance() ? BattleSettings::Instance()->SoundVolume() : 0;
}

void Settings::ChangeSoundVolume(float volume) {
    const bool isChange = !HelpTools::Approximately(volume, *soundVolume, 1e-6f);
    *soundVolume = volume; // first, since the listeners ask for it
    if (isChange) Dispatcher::Send(EventId::SoundVolumeChanged, EventInfo_SimpleEvent());
}

void Settings::FillVolumes() {
    *MusicVolume = AudioDispatcher::CompressSoundVolume(MUSIC_VOLUME.Read(), SOUND_VOLUME_SCROLLER_MULTIPLIER);
    ChangeSoundVolume(AudioDispatcher::CompressSoundVolume(SOUND_VOLUME.Read(), SOUND_VOLUME_SCROLLER_MULTIPLIER));
    musicVolumeScrollbar->SetValue(*MusicVolume);
    soundVolumeScrollbar->SetValue(*soundVolume);
}

void Settings::SaveVolumes() {
    *MusicVolume = musicVolumeScrollbar->value;
    ChangeSoundVolume(soundVolumeScrollbar->value);
    MUSIC_VOLUME.Write(AudioDispatcher::UncompressSoundVolume(*MusicVolume, SOUND_VOLUME_SCROLLER_MULTIPLIER));
    SOUND_VOLUME.Write(AudioDispatcher::UncompressSoundVolume(*soundVolume, SOUND_VOLUME_SCROLLER_MULTIPLIER));
}

void Settings::SetMusicVolume(Ui2dSlider& scrollbar) {
    *MusicVolume = scrollbar.value;
    MusicBox::SetVolume(scrollbar.value);
}

void Settings::SetSoundVolume(Ui2dSlider& scrollbar) {
    ChangeSoundVolume(scrollbar.value);
    AmbientSounds::SetVolume(scrollbar.value);
}

} // namespace game
