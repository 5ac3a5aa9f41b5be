#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "game/audio/AudioSourceInsert.h"
#include "game/audio/SpecialSoundCoeffsLibrary.h"
#include "game/core/scene/Singleton.h"

namespace game {

/// Plays the short sounds of a scene through a pool of slots that grows on demand. A caller gets no handle: a sound
/// ends by itself, by `Stop`, or with the `parent` that it follows. Without a dispatcher or a clip nothing is heard.
class AudioDispatcher : public engine::Component, public Singleton<AudioDispatcher, SecondCopy::Replaces> {
public:
    using Channel = AudioSourceInsert::Channel;
    using Clip = engine::Asset<engine::AudioClip>;

    static constexpr std::size_t AUDIO_SOURCE_AMOUNT = 5;   ///< slots at the start, and the floor of trimming
    static constexpr float MAX_DISTANCE = 65;               ///< metres from the main camera; nothing starts beyond
    static constexpr double SOURCES_CLEANING_INTERVAL = 10; ///< seconds
    static constexpr float MaxDistance() { return MAX_DISTANCE; }

    /// Here `volume` is the final gain.
    static void PlayClipAtPosition(const Clip& clip, float volume, Channel channel, const engine::Vector3& position,
                                   engine::SceneObject* parent, bool needLoop);
    // These play at the player's sound volume, times `volume` where there is one.
    static void PlayClipAtPosition(const Clip& clip, engine::SceneObject& parent);
    static void PlayClipAtPosition(const Clip& clip, float volume, engine::SceneObject& parent, bool needLoop);
    static void PlayClipAtPosition(const Clip& clip, float volume, Channel channel, engine::SceneObject& parent);
    static void PlayClipAtPosition(const Clip& clip, const engine::Vector3& position,
                                   engine::SceneObject* parent = nullptr);
    static void PlayClipAtPosition(const Clip& clip, const engine::Vector3& position, float volume,
                                   engine::SceneObject* parent = nullptr);
    static void PlayClipAtPosition(const Clip& clip, const engine::Vector3& position, SoundGroup group,
                                   engine::SceneObject* parent = nullptr);
    static void PlayClipAtPosition(const Clip& clip, Channel channel, const engine::Vector3& position,
                                   engine::SceneObject* parent = nullptr);
    /// A flat interface sound.
    static void PlayClip(const Clip& clip);

    static void Stop(const Clip& clip);
    static bool IsPlaying(const Clip& clip);

    /// A source on the caller's object, which plays and stops it; the pool only refreshes its gain. Null without a
    /// dispatcher.
    static engine::AudioSource* CreateAudioSource(engine::SceneObject& targetObject, Channel channel);

    // For the settings, which keep a volume compressed in memory and store it uncompressed. Both give 0 to 1.
    static float CompressSoundVolume(float uncompressedVolume, float compression);
    static float UncompressSoundVolume(float compressedVolume, float compression);

    const AudioSourceInsert::List& Inserts() const { return audioSourceInserts; }

    engine::Asset<SpecialSoundCoeffsLibrary> specialSoundCoeffsLibrary;

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(AudioDispatcher, (engine::Component), (specialSoundCoeffsLibrary), (), ())

private:
    void Init();
    AudioSourceInsert& FindFreeInsert(Channel channel);
    void SetAudioSourcesVolume();
    engine::Routine SourcesCleaning();
    void Trim();

    AudioSourceInsert::List audioSourceInserts; ///< in order of creation
    int lastInsertId = 0;
};

} // namespace game
