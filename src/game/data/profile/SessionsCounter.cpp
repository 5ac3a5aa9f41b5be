#include "game/data/profile/SessionsCounter.h"

#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/storage/Prefs.h"
#include "game/core/MiscTools.h"
#include "game/core/time/Clock.h"
#include "game/data/options/GameData.h"

namespace game {

using engine::Prefs;

void SessionsCounter::RegisterNewSession() {
    if (*dailySessions) {
        engine::Log::Error("Current session is already registered");
        return;
    }
    const int day = engine::Floor(MiscTools::ConvertToUnixTimestamp(*GameData::ServerTime) / Clock::DAY_SECONDS);
    const bool isNewDay = Prefs::Int(LAST_SESSION_DAY_DATA_KEY_IN_MEMORY, day) < day;
    *dailySessions = isNewDay ? 1 : Prefs::Int(DAILY_SESSIONS_DATA_KEY_IN_MEMORY) + 1;
    Prefs::SetInt(LAST_SESSION_DAY_DATA_KEY_IN_MEMORY, day);
    Prefs::SetInt(DAILY_SESSIONS_DATA_KEY_IN_MEMORY, **dailySessions);
}

} // namespace game
