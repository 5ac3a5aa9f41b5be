#include "game/data/options/GameData.h"
#include "engine/core/DeviceClock.h"
#include "engine/core/Time.h"
#include "game/core/time/Clock.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"

namespace game {

using engine::Time;

double GameData::CurrentTimeStamp() {
    return *instance ? instance->currentTimeStamp : Time::RealNow() + *deltaToRealTimeSinceStartup;
}

engine::Date GameData::CurrentDateTime() { return Clock::UnixTimeStampToDateTime(CurrentTimeStamp()); }

double GameData::CorrectedCurrentTimeStamp() {
    return Clock::DateTimeToUnixTimeStamp(CurrentDateTime()) + TIME_BUGFIX_1970_SECONDS;
}

engine::Date GameData::CorrectedDateTime() { return Clock::UnixTimeStampToDateTime(CorrectedCurrentTimeStamp()); }

float GameData::GetCorrectedTime() { return static_cast<float>(Time::Now()) + *timeCorrection; }

void GameData::InitTime() {
    if (ServerTime->Parts().year < engine::DeviceClock::Utc().Parts().year) {
        *timeGettingError = true;
        CriticalError(Localizer::GetText("NTPConnectionError"));
        return;
    }
    *timeStamp = ServerTime->UnixSeconds() - TIME_BUGFIX_1970_SECONDS;
    if (*instance) instance->currentTimeStamp = *timeStamp;
    *ProfileInfo::lastVisit = 0;
    *ProfileInfo::lastProfileSaveTimestamp = 0;
    *timeGettingError = false;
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
