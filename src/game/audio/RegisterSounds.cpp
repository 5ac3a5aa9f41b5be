/*
 * Adds the sound classes to the engine's type table in one call; the click sounds of the interface
 * have a function of their own.
 */
#include "engine/audio/AudioSource.h"
#include "engine/content/Describe.h"
#include "game/audio/AmbientSounds.h"
#include "game/audio/AudioDispatcher.h"
#include "game/audio/AudioObstacleCutoff.h"
#include "game/audio/AudioRandomLoop.h"
#include "game/audio/BattleSounds.h"
#include "game/audio/ConsumableAudioContainer.h"
#include "game/audio/CountdownBeep.h"
#include "game/audio/DispatchedAudioSource.h"
#include "game/audio/MusicBox.h"
#include "game/audio/SpecialSoundCoeffsLibrary.h"

namespace game {

using namespace engine;

void RegisterSounds(Types& types) {
    // Takes plain classes as well as components: `SpecialSoundCoeffsLibrary` has no base class.
    types.Add<AmbientSounds, AudioDispatcher, AudioObstacleCutoff, AudioRandomLoop, BattleSounds,
              ConsumableAudioContainer, CountdownBeep, DispatchedAudioSource, MusicBox, SpecialSoundCoeffsLibrary>();
}

} // namespace game
