/*
 * Blends looped recordings into one engine sound. OnStarted makes a source for each band, SetPitch
 * turns the caller's pitch into RPM, and OnFrame retunes every band from that RPM.
 */
#include "game/audio/vehicles/EngineSound.h"

#include "engine/core/Log.h"
#include "engine/math/Scalars.h"

namespace game {

using namespace engine;

void EngineSound::OnStarted() {
    const std::size_t bands = NormalRpmTable.size();
    // On failure no source is made, so OnFrame has no band to tune and never reads the uneven
    // tables.
    if (bands == 0 || MinRpmTable.size() != bands || MaxRpmTable.size() != bands || PitchingTable.size() != bands)
        return Log::Error("The engine sound of {} needs four tables of one length", Object().name);
    clips.resize(bands); // a band without a recording is silent
    for (const Clip& clip : clips) SetAudioSource(clip, true, 0);
    minRPM = NormalRpmTable.front();
    maxRPM = NormalRpmTable.back() - minRPM;
    Play();
}

void EngineSound::SetPitch(float pitch) {
    rpmQ = pitch;
    // With the default tables a pitch of 1.05 is halfway: 720 + 0.5 * 1950 = 1695.
    RPM = minRPM + Clamp01((pitch - 0.4f) / 1.3f) * maxRPM;
}

void EngineSound::Play() {
    for (const Audio& audio : audioWrappers) audio->Play();
}

void EngineSound::OnFrame() {
    for (std::size_t band = 0; band < audioWrappers.size(); ++band) TuneBand(band);
}

void EngineSound::TuneBand(std::size_t band) {
    AudioWrapper& audio = *audioWrappers[band];
    const float min = MinRpmTable[band], normal = NormalRpmTable[band], max = MaxRpmTable[band];
    const float pitching = PitchingTable[band];
    if (RPM < min) {
        audio.SetVolume(0);
    } else if (RPM < normal) {
        const float swell = InverseLerp(min, normal, RPM);
        audio.SetVolume(swell);
        // Pitch reaches 1 at the normal speed, where the next branch takes over without a jump.
        audio.SetPitch(swell * pitching + (1 - pitching));
    } else if (RPM <= max) {
        audio.SetVolume(1);
        audio.SetPitch(1 + InverseLerp(normal, max, RPM) * pitching);
    } else {
        // Band 0 has a gap of 1360 - 920 = 440, so it is at half volume at 975 and silent from
        // 1030. The last band has no next one and cuts off at once.
        const float gap = band + 1 < MaxRpmTable.size() ? MaxRpmTable[band + 1] - max : 0;
        audio.SetVolume(gap > 0 ? 1 - (RPM - max) * RangeDivider / gap : 0);
    }
}

} // namespace game
