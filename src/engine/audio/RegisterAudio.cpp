/*
 * Registers both audio components and one reader for two file endings, which goes by the bytes,
 * not the ending.
 */
#include "engine/audio/AudioSource.h"
#include "engine/audio/LowPass.h"
#include "engine/content/Describe.h"

namespace engine {

void RegisterAudio(Types& types) {
    types.Add<AudioSource, LowPass>();
    types.AddFile<&AudioClip::ReadOrNone>("wav");
    types.AddFile<&AudioClip::ReadOrNone>("ogg");
}

} // namespace engine
