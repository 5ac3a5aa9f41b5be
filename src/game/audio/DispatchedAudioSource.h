#pragma once
#include "engine/core/Component.h"
#include "game/data/GraphicsLevel.h"

namespace engine {
class AudioSource;
} // namespace engine

namespace game {

/// Keeps the audio source of its object at the player's sound volume, and destroys the object below a graphics level.
class DispatchedAudioSource : public engine::Component {
public:
    GraphicsLevel minQualityLevel = GraphicsLevel::lowQuality;

    void OnCreated() override;
    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(DispatchedAudioSource, (engine::Component), (minQualityLevel), (), ())

private:
    void SetVolume();
    void CheckQuality();

    engine::Ref<engine::AudioSource> audioSource;
};

} // namespace game
