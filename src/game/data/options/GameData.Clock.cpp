#include "game/data/options/GameData.h"
#include "engine/core/DeviceClock.h"
#include "engine/core/Log.h"
#include "engine/core/Routine.h"
#include "engine/core/Time.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/localization/Localizer.h"

namespace game {

using engine::NextFrame;
using engine::Task;
using engine::Time;

namespace {

/// The reply brings what the server has put right.
Task<> SaveSoon() {
    co_yield NextFrame; // once all is taken over from the reply that told the time
    if (HangarController::IsReady()) ProfileInfo::SaveToServer();
}

} // namespace

void GameData::InitTime() {
    const engine::Date device = engine::DeviceClock::Utc();
    // A day's grace: at the turn of the year, clocks that differ by a minute show different years.
    if (ServerTime->Plus(Clock::DAY_SECONDS).Parts().year < device.Parts().year) {
        engine::Log::Error("The server's clock is wrong, or this device's: {} and {} UTC", ServerTime->Text(),
                           device.Text());
        *timeGettingError = true;
        CriticalError(Localizer::GetText("NTPConnectionError"));
        return;
    }
    *timeStamp = ToClock(UnixSecond(ServerTime->UnixSeconds()));
    if (*instance) instance->currentTimeStamp = *timeStamp;
    *ProfileInfo::lastVisit = {};
    *ProfileInfo::lastProfileSaveTimestamp = 0;
    *timeGettingError = false;
}

void GameData::FollowServerClock(UnixSecond serverTime, double askedAt) {
    constexpr double TOLERANCE = 10; // the clock lags by the time that the start's reply took
    if (*timeGettingError || !*instance) return;
    const ClockSecond told = ToClock(serverTime);
    const double now = Time::RealNow();
    const auto clockAt = [](double realTime) { return *timeStamp + (realTime - *serverTimeReceiveSinceStart); };
    if (told > clockAt(askedAt) - TOLERANCE && told < clockAt(now) + TOLERANCE) return;
    engine::Log::Info("The server's clock has jumped by {:.0f} s", told - clockAt(now));
    *timeStamp = told;
    *serverTimeReceiveSinceStart = now;
    instance->GameTimerTick();
    engine::StartTask(SaveSoon());
}

void GameData::GameTimerTick() { currentTimeStamp = *timeStamp + (Time::RealNow() - *serverTimeReceiveSinceStart); }

void GameData::OnAppPaused(bool paused) {
    if (paused) {
        lastPausedAt = Time::RealNow();
    } else {
        *timeCorrection += static_cast<float>(Time::RealNow() - lastPausedAt);
    }
}

} // namespace game
