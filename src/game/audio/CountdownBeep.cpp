/*
 * Watches the battle clock each frame and keeps a single beeping routine alive during the
 * countdown.
 */
#include "game/audio/CountdownBeep.h"

#include "game/audio/AudioDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void CountdownBeep::OnFrame() {
    if (BattleController::TimeRemaining() <= COUNTDOWN_REMAINING_TIME_MAX) PlayCountdownSound();
}

void CountdownBeep::PlayCountdownSound() {
    // Asked every frame of the countdown, so without this test a new routine would start beside
    // the running one each time.
    if (countdownSoundPlayingRoutine.IsDone()) countdownSoundPlayingRoutine = Start(Beeping());
}

void CountdownBeep::StopCountdownSound() { countdownSoundPlayingRoutine.Stop(); }

Routine CountdownBeep::Beeping() {
    while (true) {
        const int secondsLeft = BattleController::TimeRemaining();
        // The vehicle is looked up again at every beep since it may be gone after a pause; the
        // routine then ends, and `OnFrame` starts another.
        if (secondsLeft < 1 || secondsLeft > COUNTDOWN_REMAINING_TIME_MAX || !BattleController::MyVehicle()) co_return;
        AudioDispatcher::PlayClipAtPosition(timerTickSound, BattleController::MyVehicle()->Object());
        const double pause = secondsLeft <= COUNTDOWN_REMAINING_TIME_MIN ? BEEP_FREQUENCY_MIN : BEEP_FREQUENCY_MAX;
        co_yield Seconds(pause);
    }
}

} // namespace game
