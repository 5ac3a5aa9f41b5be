#pragma once
#include <memory>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/content/Describe.h"
#include "engine/core/Routine.h"

namespace engine {
class AudioClip;
class AudioSource;
} // namespace engine

namespace game {

/// Keeps the lasting sounds of a vehicle, such as engine, tracks and turret, as sources on its object.
class SoundControllerBase : public engine::Component {
public:
    using Clip = engine::Asset<engine::AudioClip>;

    /// One source, with a volume of its own below the player's, and fades. A fade runs on the source and ends with it.
    class AudioWrapper : public std::enable_shared_from_this<AudioWrapper> {
    public:
        static constexpr float RESUMING_SPEED = 2.5f;

        AudioWrapper(engine::AudioSource& audioSource, float maxVolume);

        float Volume() const { return selfVolume; } ///< a factor on the player's sound volume
        void SetVolume(float volume);
        void UpdateVolume() { SetVolume(selfVolume); } ///< after the player's has changed
        float Pitch() const;
        void SetPitch(float pitch);
        bool IsPlaying() const;
        bool IsStarting() const { return isStarting; }
        bool IsStopping() const { return isStopping; }

        void Play(); ///< from the beginning
        void PlayUnlessPlaying();
        void Stop();
        // Fades; their speed is volume a second.
        void Play(float fadingSpeed);
        void Stop(float fadingSpeed);
        /// Takes over from a fade-out: it climbs from silence, and the clip plays on.
        void Resume(float fadingSpeed);
        void ResumeIfStopping();

    private:
        engine::Routine Starting(float fadingSpeed);
        engine::Routine Stopping(float fadingSpeed);

        engine::Ref<engine::AudioSource> source;
        float initialSelfVolume; ///< a fade-in climbs to it, or to 1; after a fade-out it is back
        float selfVolume = 0;
        bool isStarting = false;
        bool isStopping = false;
        bool isResuming = false;
    };
    using Audio = std::shared_ptr<AudioWrapper>;

    // The mix of all vehicles: pitches, and factors on the player's sound volume.
    static constexpr float DYNAMIC_ENGINE_PITCH_MIN = 1;
    static constexpr float DYNAMIC_ENGINE_PITCH_MAX = 1.15f;
    static constexpr float DYNAMIC_ENGINE_PITCH_MIN_ZL = 1;
    static constexpr float DYNAMIC_ENGINE_PITCH_MAX_ZL = 1.1f;
    static constexpr float DYNAMIC_ENGINE_VOLUME_MIN = 0.5f;
    static constexpr float DYNAMIC_ENGINE_VOLUME_MAX = 1;
    static constexpr float TURRET_ROTATION_VOLUME = 0.55f;
    static constexpr float SHOT_VOLUME = 1.1f;
    static constexpr float EXPLOSION_VOLUME = 1.2f;
    static constexpr float COLLISION_VOLUME = 1;
    static constexpr float TANK_HIT_VOLUME = 1.2f;
    static constexpr float TURRET_VOLUME = 1;
    static constexpr float ENGINE_VOLUME = 1;
    static constexpr float IDLE_VOLUME = 1.2f;
    static constexpr float ACCELERATION_VOLUME = 0.8f;
    static constexpr float CATERPILLAR_VOLUME = 1.2f;
    static constexpr float ROTATION_VOLUME = 1;
    static constexpr float REVERSE_VOLUME = 1;
    static constexpr float RELOADING_VOLUME = 0.5f;
    static constexpr float RELOADING_SUPERWEAPON_VOLUME = 1.5f;
    static constexpr float FADING_SPEED = 0.6f;

    /// A new source on this object, heard from its place. It does not play yet.
    Audio SetAudioSource(const Clip& sound, bool loop, float selfVolume);

    BOOST_DESCRIBE_CLASS(SoundControllerBase, (engine::Component), (), (), ())

protected:
    void StopAudioSources();
    void UpdateVolumes();

    std::vector<Audio> audioWrappers; ///< all that `SetAudioSource` has made, in its order
};

} // namespace game
