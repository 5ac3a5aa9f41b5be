#pragma once
#include <vector>

#include "engine/content/Asset.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Vectors.h"

namespace engine {
class AudioClip;
} // namespace engine

namespace game {

/// Variants of one sound, of which one is drawn each time. An empty set is silent.
using SoundSet = std::vector<engine::Asset<engine::AudioClip>>;

/// `volume` is a factor on the player's sound volume.
void PlayAnyOf(const SoundSet& sounds, const engine::Vector3& position, float volume = 1);

/// Several sounds for one event: a burst of shots, a cluster of explosions.
struct SoundSeries {
    SoundSet sounds;
    int quantity = 1;
    float interval = 0; ///< seconds
    float volume = 1;
    SoundSet lastSounds{}; ///< for the end of a series of two or more, if it has any

    /// Each at the place where `source` is by then, or at `position` without one. It ends early with its host.
    void Play(engine::Component& host, engine::SceneObject* source, const engine::Vector3& position = {}) const;
};

} // namespace game
