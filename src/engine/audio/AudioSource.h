#pragma once
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"

namespace engine {

/// Plays sounds at the place of its object, heard or not. Switched off it stops, and does not resume by itself.
class AudioSource : public Component {
public:
    Asset<AudioClip> clip;
    bool loop = false;
    bool playOnAwake = false;   ///< starts whenever it is switched on
    float volume = 1;           ///< above 1 plays as 1
    float pitch = 1;            ///< speed; 0 stands still
    float spatialBlend = 0;     ///< 0 everywhere alike, 1 from its place
    float minDistance = 1;      ///< metres; nearer it gets no louder
    float maxDistance = 65;     ///< silent from here on
    float spread = 0;           ///< degrees that the sound fills around the listener
    bool bypassEffects = false; ///< the low pass of its object
    bool bypassListenerEffects = false;
    bool bypassReverbZones = false;

    /// From the start, once more if it plays already.
    void Play();
    /// Beside whatever else plays here.
    void PlayOneShot(const Asset<AudioClip>& sound);
    void Stop() { sounds.clear(); }
    bool IsPlaying() const;
    float PlayingTime() const; ///< seconds into the clip, 0 when it does not play
    void SetPlayingTime(float seconds);

    /// 0 to 1, for a listener at this place.
    float GainAt(const Vector3& listener) const;

    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(AudioSource, (Component),
                         (clip, loop, playOnAwake, volume, pitch, spatialBlend, minDistance, maxDistance, spread,
                          bypassEffects, bypassListenerEffects, bypassReverbZones, Play, Stop),
                         (), ())

private:
    friend class Audio;

    struct Sound {
        int id = 0; ///< a new one for each start
        std::shared_ptr<AudioClip> clip;
        double time = 0; ///< seconds into the clip
        bool isOneShot = false;
        bool isNew = true; ///< it began in this frame, and is heard from its end on
    };
    void Begin(const Asset<AudioClip>& sound, bool isOneShot);
    const Sound* Main() const;
    void Advance(double seconds);

    std::vector<Sound> sounds;
};

} // namespace engine
