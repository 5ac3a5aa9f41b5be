#pragma once
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/content/Asset.h"
#include "engine/core/Component.h"

namespace engine {
class AudioSource;
} // namespace engine

namespace game {

/// Plays random clips on the source of its object, with a random pause before each and a random pitch.
class AudioRandomLoop : public engine::Component {
public:
    std::vector<engine::Asset<engine::AudioClip>> clips;
    float minDelay = 1; ///< seconds
    float maxDelay = 2;
    float minPitch = 0.95f;
    float maxPitch = 1.05f;
    float spatialBlend = 0;
    bool loop = false; ///< the first clip repeats for good

    void Play();

    void OnCreated() override;
    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(AudioRandomLoop, (engine::Component),
                         (clips, minDelay, maxDelay, minPitch, maxPitch, spatialBlend, loop), (), ())

private:
    void SetVolume();
    engine::Routine Playing();

    engine::Ref<engine::AudioSource> audioSource;
};

} // namespace game
