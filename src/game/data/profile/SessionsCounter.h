#pragma once
#include <optional>

#include "engine/core/PerApp.h"

namespace game {

/// How often the game was started today on this device, by the server's calendar.
class SessionsCounter {
public:
    static constexpr const char* DAILY_SESSIONS_DATA_KEY_IN_MEMORY = "DailySessions";
    static constexpr const char* LAST_SESSION_DAY_DATA_KEY_IN_MEMORY = "LastSessionDay";

    /// Once for each run, when the server's time is known.
    static void RegisterNewSession();
    /// A run that goes on past midnight is the first one of the new day.
    static int DailySessions();

private:
    static void Note(int day, int sessions);

    static inline engine::PerApp<std::optional<int>> dailySessions;
};

} // namespace game
