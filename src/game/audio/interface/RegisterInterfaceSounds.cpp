/*
 * Adds the interface's sound classes to the type table, without `BaseSoundItem`, which is
 * abstract.
 */
#include "engine/content/Describe.h"
#include "game/audio/interface/SoundItem.h"
#include "game/audio/interface/SoundsUILibrary.h"

namespace game {

using namespace engine;

void RegisterInterfaceSounds(Types& types) { types.Add<RandomSoundItem, SoundItem, SoundsUILibrary, UISoundItem>(); }

} // namespace game
