#pragma once
#include "game/audio/vehicles/SoundControllerBase.h"

namespace game {

/// An engine of several looped recordings that all play at once. Each is heard in its band of engine speeds: it swells
/// from the band's least speed to its normal one, rises in pitch up to its greatest, and dies away above that.
class EngineSound : public SoundControllerBase {
public:
    // An entry for each band.
    std::vector<Clip> clips;
    std::vector<float> MinRpmTable{500, 750, 1120, 1669, 2224};
    std::vector<float> NormalRpmTable{720, 930, 1559, 2028, 2670};
    std::vector<float> MaxRpmTable{920, 1360, 1829, 2474, 2943};
    std::vector<float> PitchingTable{0.12f, 0.11f, 0.10f, 0.80f, 0.60f}; ///< its pitch runs from 1 - this to 1 + this
    float RangeDivider = 4; ///< a band dies away within this part of the way to the next one's greatest speed

    float RPM = 550;

    float Pitch() const { return rpmQ; }
    /// 0.4 to 1.7 give the normal speeds of the first band to the last.
    void SetPitch(float pitch);
    void Play();
    void Stop() { StopAudioSources(); }

    void OnStarted() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(EngineSound, (SoundControllerBase),
                         (clips, MinRpmTable, NormalRpmTable, MaxRpmTable, PitchingTable, RangeDivider), (), ())

private:
    void TuneBand(std::size_t band);

    float rpmQ = 0;
    float minRPM = 0;
    float maxRPM = 0; ///< above `minRPM`
};

} // namespace game
