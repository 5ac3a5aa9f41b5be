#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/PerApp.h"

namespace engine {
class AudioSource;
} // namespace engine

namespace game {

/// The looping background of a scene: wind, machines, birds. All of them share one switch and one volume.
class AmbientSounds : public engine::Component {
public:
    static void Play();
    static void Stop();
    static float Volume() { return *volume; }
    static void SetVolume(float value); ///< 0 to 1

    std::vector<engine::Ref<engine::AudioSource>> audioSources;

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(AmbientSounds, (engine::Component), (audioSources), (), ())

private:
    static void UpdateSoundVolume();
    void Apply(bool isAudible);

    static inline engine::PerApp<std::vector<engine::Ref<AmbientSounds>>> Instances;
    static inline engine::PerApp<bool> isPlaing{false};
    static inline engine::PerApp<float> volume{0};
};

} // namespace game
