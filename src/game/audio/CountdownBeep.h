#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/content/Asset.h"
#include "engine/core/Component.h"

namespace game {

/// Beeps through the last ten seconds of the battle clock, twice as often in the last five.
class CountdownBeep : public engine::Component {
public:
    static constexpr int COUNTDOWN_REMAINING_TIME_MAX = 10; ///< seconds on the clock
    static constexpr int COUNTDOWN_REMAINING_TIME_MIN = 5;
    static constexpr double BEEP_FREQUENCY_MAX = 1; ///< seconds between beeps
    static constexpr double BEEP_FREQUENCY_MIN = 0.5;

    engine::Asset<engine::AudioClip> timerTickSound;

    void PlayCountdownSound();
    void StopCountdownSound();

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(CountdownBeep, (engine::Component), (timerTickSound), (), ())

private:
    engine::Routine Beeping();

    engine::RoutineHandle countdownSoundPlayingRoutine;
};

} // namespace game
