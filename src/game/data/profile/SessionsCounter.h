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
    static int DailySessions() { return (*dailySessions).value_or(0); }

private:
    static inline engine::PerApp<std::optional<int>> dailySessions;
};

} // namespace game
