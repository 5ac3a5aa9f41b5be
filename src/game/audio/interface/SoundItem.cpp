/*
 * Supplies the clips for the click hook that `BaseSoundItem` calls once it has decided that a
 * click may sound.
 */
#include "game/audio/interface/SoundItem.h"

#include "game/audio/AudioDispatcher.h"
#include "game/core/collections/CollectionExtensions.h"

namespace game {

using namespace engine;

void SoundItem::PlayClickSound() { AudioDispatcher::PlayClip(clickButtonSound); }

void RandomSoundItem::PlayClickSound() {
    AudioDispatcher::PlayClip(CollectionExtensions::GetRandomItemOrDefault(clickButtonSounds));
}

void UISoundItem::PlayClickSound() { SoundsUILibrary::PlayInHangar(soundUiType); }

} // namespace game
