#include "game/data/options/GameData.h"
#include "engine/core/DeviceClock.h"
#include "engine/core/Time.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"

namespace game {

using engine::Time;

void GameData::InitTime() {
    if (ServerTime->Parts().year < engine::DeviceClock::Utc().Parts().year) {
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

void GameData::GameTimerTick() { currentTimeStamp = *timeStamp + (Time::RealNow() - *serverTimeReceiveSinceStart); }

void GameData::OnAppPaused(bool paused) {
    if (paused) {
        lastPausedAt = Time::RealNow();
    } else {
        *timeCorrection += static_cast<float>(Time::RealNow() - lastPausedAt);
    }
}

} // namespace game
