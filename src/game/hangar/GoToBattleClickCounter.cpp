/*
 * Keeps a click count in Prefs that grows only while the day's session count is at most 1. In
 * later sessions it reads as 0, and a launch deletes the key.
 */
#include "game/hangar/GoToBattleClickCounter.h"

#include "engine/storage/Prefs.h"
#include "game/data/profile/SessionsCounter.h"

namespace game {

using engine::Prefs;

int GoToBattleClickCounter::Current() { return SessionsCounter::DailySessions() > 1 ? 0 : Prefs::Int(KEY_NAME_CLICK); }

void GoToBattleClickCounter::Launch() {
    if (SessionsCounter::DailySessions() > 1) {
        Prefs::Delete(KEY_NAME_CLICK);
        return;
    }
    Prefs::SetInt(KEY_NAME_CLICK, Current() + 1);
    Prefs::Flush();
}

} // namespace game
