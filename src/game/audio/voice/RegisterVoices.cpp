/*
 * Adds the three voice components to the type registry that the caller passes in.
 */
#include "engine/content/Describe.h"
#include "game/audio/voice/VoiceDispatcher.h"
#include "game/audio/voice/VoiceManager.h"
#include "game/audio/voice/VoiceSwitcher.h"

namespace game {

using namespace engine;

void RegisterVoices(Types& types) { types.Add<VoiceDispatcher, VoiceManager, VoiceSwitcher>(); }

} // namespace game
