/*
 * Holds the sound device and gives it what is heard from the main camera. OnDeliver moves the
 * sources on by the time since the last call, with or without a device, and then looks after the
 * device. OnDraw gathers the sounds through Hear, sorts them and passes on the foremost. When the
 * app's options exclude sound, no way of opening a device is set, and none is tried unless
 * PlayIntoMemory is called.
 */
#include "engine/audio/Audio.h"

#include "engine/audio/AudioSource.h"
#include "engine/audio/LowPass.h"
#include "engine/core/App.h"
#include "engine/render/Camera.h"

namespace engine {

namespace {
constexpr double WATCH_INTERVAL = 1; ///< seconds
constexpr double LONGEST_PATIENCE = 60;
} // namespace

const std::deque<Audio::Started>& Audio::Starts() { return App::Current().Use<Audio>().starts; }

Audio::Audio() : lastNow(Time::UnscaledNow()) {
    if (!App::Current().options.hasSound) return;
    // Kept so that WatchDevice can later open the same kind of device again.
    open = &AudioDevice::OpenSpeakers;
    device = open();
    if (device) return;
    Log::Warning("Audio: there is no sound card");
    patience = LONGEST_PATIENCE;
    nextWatch = lastNow + patience;
}

AudioDevice& Audio::PlayIntoMemory() {
    open = &AudioDevice::OpenMemory;
    device = open();
    return *device;
}

void Audio::WatchDevice(double now) {
    if (!open || now < nextWatch) return;
    if (!device || !device->IsConnected()) {
        // A lost device is opened again at once, and if that fails after 1, 2, 4 seconds and so
        // on, up to 60. Where there was none from the start, the wait is 60 from the beginning.
        if (device) patience = WATCH_INTERVAL;
        device = nullptr; // some sound cards can't be opened twice
        device = open();
    }
    nextWatch = now + (device ? WATCH_INTERVAL : patience);
    patience = std::min(patience * 2, LONGEST_PATIENCE);
}

void Audio::NoteStart(AudioSource& source, const AudioClip& clip) {
    const Camera* listener = Camera::Main();
    if (starts.size() == MOST_KEPT) starts.pop_front();
    starts.push_back({clip.name, Ref<AudioSource>(&source), source.Object().Position(),
                      listener ? source.GainAt(listener->Object().Position()) : 0});
}

void Audio::OnDeliver() {
    const double now = Time::UnscaledNow();
    for (AudioSource* source : sources) source->Advance(now - lastNow);
    lastNow = now;
    WatchDevice(now);
}

void Audio::OnDraw() {
    if (!device) return;
    std::vector<HeardSound> heard;
    if (const Camera* listener = Camera::Main()) {
        for (const AudioSource* source : sources) Hear(*source, *listener, heard);
    }
    // What comes from everywhere goes first: music, and what the player himself is told.
    std::ranges::stable_sort(heard, {}, [](const HeardSound& sound) { return std::pair(sound.isPlaced, -sound.gain); });
    // After the sorting this drops the quietest placed sounds first.
    if (heard.size() > MOST_HEARD) heard.resize(MOST_HEARD);
    device->Play(heard);
}

void Audio::Hear(const AudioSource& source, const Camera& listener, std::vector<HeardSound>& heard) {
    const SceneObject& ears = listener.Object();
    HeardSound sound;
    sound.gain = source.GainAt(ears.Position());
    // Left out before the sort, so that silent sources take no place from audible ones.
    if (source.sounds.empty() || sound.gain <= 0) return;
    sound.pitch = source.pitch;
    const Vector3 way = ears.DirectionToLocal(source.Object().Position() - ears.Position());
    const float distance = glm::length(way);
    // At distance 0 there is no direction to divide out, so a source right at the ears counts as
    // heard from everywhere.
    sound.isPlaced = source.spatialBlend > 0 && distance > 0;
    if (sound.isPlaced) sound.direction = way / distance;
    // What is partly heard from everywhere fills more of the room.
    sound.spread = 360 - (360 - source.spread) * std::min(source.spatialBlend, 1.0f);
    const auto* filter = source.Object().Get<LowPass>();
    if (filter && filter->IsRunning() && !source.bypassEffects) sound.cutoff = filter->cutoff;
    // All sounds of a source share the values above; only these four differ. A one-shot ends by
    // itself even on a source that loops.
    for (const AudioSource::Sound& playing : source.sounds) {
        sound.id = playing.id;
        sound.clip = playing.clip;
        sound.time = playing.time;
        sound.loops = source.loop && !playing.isOneShot;
        heard.push_back(sound);
    }
}

void Audio::OnAppPaused(bool paused) {
    if (device) device->SetPaused(paused);
}

} // namespace engine
