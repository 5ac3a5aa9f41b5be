/*
 * A single sound plays at once, while a series runs as a routine on its host, drawing a random
 * variant each time.
 */
#include "game/weapons/shells/SoundSet.h"

#include "game/audio/AudioDispatcher.h"
#include "game/core/collections/CollectionExtensions.h"

namespace game {

using namespace engine;

namespace {

// The arguments are copies, since the routine outlives the call. If the source disappears, its
// last known position is used.
Routine PlayOneAfterAnother(SoundSeries series, Ref<SceneObject> source, Vector3 position) {
    for (int left = series.quantity; left > 0; --left) {
        if (source) position = source->Position();
        const bool isEnding = left == 1 && !series.lastSounds.empty();
        PlayAnyOf(isEnding ? series.lastSounds : series.sounds, position, series.volume);
        if (left > 1) co_yield Seconds(series.interval);
    }
}

} // namespace

void PlayAnyOf(const SoundSet& sounds, const Vector3& position, float volume) {
    if (sounds.empty()) return;
    AudioDispatcher::PlayClipAtPosition(CollectionExtensions::GetRandomItem(sounds), position, volume);
}

void SoundSeries::Play(Component& host, SceneObject* source, const Vector3& position) const {
    // An inactive host gets one sound instead of a series, as does a quantity of 0.
    if (quantity > 1 && host.Object().IsActive()) {
        host.Start(PlayOneAfterAnother(*this, source, position));
    } else {
        PlayAnyOf(sounds, source ? source->Position() : position, volume);
    }
}

} // namespace game
