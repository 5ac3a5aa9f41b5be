/*
 * Looks up clips by exact name in a plain list, where names may repeat.
 */
#include "game/audio/interface/SoundHandler.h"

#include "game/audio/AudioDispatcher.h"

namespace game {

using namespace engine;

void SoundHandler::PlaySound(const Asset<AudioClip>& clip) {
    if (clip) AudioDispatcher::PlayClip(clip);
}

void SoundHandler::PlaySound(std::string_view name) const {
    for (const SoundCase& track : tracks) {
        // Goes on after a match, so two tracks of one name sound together, while `GetSound`
        // returns only the first.
        if (track.Name == name) PlaySound(track.Clip);
    }
}

Asset<AudioClip> SoundHandler::GetSound(std::string_view name) const {
    const auto track = std::ranges::find(tracks, name, &SoundCase::Name);
    return track == tracks.end() ? nullptr : track->Clip;
}

bool SoundHandler::IsSound(std::string_view name) const {
    // True even if the track found has no clip.
    return std::ranges::find(tracks, name, &SoundCase::Name) != tracks.end();
}

} // namespace game
