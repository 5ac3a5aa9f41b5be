/*
 * Counts the sessions of a day in Prefs, while the value in memory tells whether this run has been
 * counted. Until RegisterNewSession has run, DailySessions returns 0 and writes nothing.
 */
#include "game/data/profile/SessionsCounter.h"

#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/storage/Prefs.h"
#include "game/core/MiscTools.h"
#include "game/core/time/Clock.h"
#include "game/data/options/GameData.h"
#include "game/hangar/GoToBattleClickCounter.h"

namespace game {

using engine::Prefs;

void SessionsCounter::RegisterNewSession() {
    if (*dailySessions) {
        engine::Log::Error("Current session is already registered");
        return;
    }
    const int day = engine::Floor(MiscTools::ConvertToUnixTimestamp(*GameData::ServerTime) / Clock::DAY_SECONDS);
    // Without a stored day the default is today, so a first start goes on from the stored count
    // and gets 0 + 1 = 1.
    const bool isNewDay = Prefs::Int(LAST_SESSION_DAY_DATA_KEY_IN_MEMORY, day) < day;
    Note(day, isNewDay ? 1 : Prefs::Int(DAILY_SESSIONS_DATA_KEY_IN_MEMORY) + 1);
}

int SessionsCounter::DailySessions() {
    const int day = engine::Floor(GameData::CurrentTimeStamp().seconds / Clock::DAY_SECONDS);
    if (*dailySessions && day > Prefs::Int(LAST_SESSION_DAY_DATA_KEY_IN_MEMORY)) Note(day, 1);
    return (*dailySessions).value_or(0);
}

void SessionsCounter::Note(int day, int sessions) {
    *dailySessions = sessions;
    Prefs::SetInt(LAST_SESSION_DAY_DATA_KEY_IN_MEMORY, day);
    Prefs::SetInt(DAILY_SESSIONS_DATA_KEY_IN_MEMORY, sessions);
    // The first session of a day also starts the click counter afresh.
    if (sessions == 1) Prefs::Delete(GoToBattleClickCounter::KEY_NAME_CLICK);
}

} // namespace game
