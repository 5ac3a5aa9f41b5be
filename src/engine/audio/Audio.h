#pragma once
#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioDevice.h"
#include "engine/core/Ref.h"
#include "engine/core/Service.h"
#include "engine/math/Vectors.h"

namespace engine {

class AudioSource;
class Camera;

/// Plays all sources for the ears of the main camera; without one they go on unheard.
class Audio : public Service {
public:
    /// One that began to play, whether anybody hears it or not.
    struct Started {
        std::string clip;
        Ref<AudioSource> source;
        Vector3 place{};
        float gain = 0; ///< for the main camera at that moment
    };
    static constexpr std::size_t MOST_KEPT = 1000;
    /// The last ones of the current App.
    static const std::deque<Started>& Starts();

    Audio();

    /// From now on what the speakers would play is taken from the result's `Render`.
    AudioDevice& PlayIntoMemory();
    /// Null while there is none.
    AudioDevice* Device() { return device.get(); }

    void OnDeliver() override;
    void OnDraw() override;
    void OnAppPaused(bool paused) override;

private:
    friend class AudioSource;

    static constexpr std::size_t MOST_HEARD = 32;

    /// Opens the speakers anew when they were lost.
    void WatchDevice(double now);

    void Add(AudioSource& source) { sources.push_back(&source); }
    void Remove(AudioSource& source) { std::erase(sources, &source); }
    int NextSound() { return ++lastSound; }
    void NoteStart(AudioSource& source, const AudioClip& clip);
    static void Hear(const AudioSource& source, const Camera& listener, std::vector<HeardSound>& heard);

    std::vector<AudioSource*> sources; ///< running ones
    std::deque<Started> starts;
    std::unique_ptr<AudioDevice> (*open)() = nullptr; ///< none in a silent App
    std::unique_ptr<AudioDevice> device;
    double nextWatch = 0;
    double patience = 0; ///< seconds until the next try
    int lastSound = 0;
    double lastNow;
};

} // namespace engine
