#pragma once
#include <boost/describe/class.hpp>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/content/Asset.h"
#include "game/audio/VoiceEventKey.h"

namespace game {

/// One voice line: its recorded variants and how often it may repeat.
class VoiceClip {
public:
    static constexpr float DEFAULT_VOICE_VOLUME_RATIO = 2; ///< in battle, to be heard over the guns

    VoiceEventKey eventKey{};
    std::vector<engine::Asset<engine::AudioClip>> variantSounds;
    float intervalLimitSeconds = 0; ///< game time between two plays
    int triesLimit = 0;             ///< of that many requests only the first and the last pass
    float priority = 0;             ///< only a higher one cuts it short

    /// Counts as a try once the interval is over.
    bool CheckPlaybackAvailability();
    /// False when nothing was played. `volume` counts only outside the hangar.
    bool Play(float volume);
    bool IsPlaying() const;
    void Stop() const;

    BOOST_DESCRIBE_CLASS(VoiceClip, (), (eventKey, variantSounds, intervalLimitSeconds, triesLimit, priority), (), ())

private:
    double lastPlayedTime = 0;
    int tries = 0;
    engine::Asset<engine::AudioClip> currentSound;
};

} // namespace game
