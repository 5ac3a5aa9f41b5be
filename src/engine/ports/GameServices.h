#pragma once
#include <string>

#include "engine/core/Service.h"
#include "engine/ports/Ports.h"

namespace engine {

/// The platform's services for games. Nobody is signed in, unless a script answers "SignIn" with true.
class GameServices : public Service {
public:
    static constexpr const char* PORT = "GameServices";

    struct Achievement {
        std::string id;
        double percentCompleted = 0;
        bool isCompleted = false;
    };

    // Of the current App.
    static bool HasLocalUser();
    static std::string UserId(); ///< empty until he is signed in
    static void Activate();
    static bool IsSignedIn();
    static void SignIn(const Callback<bool>& done);
    static void IncrementEvent(const std::string& eventId, int steps);
    static void ReportScore(const std::string& leaderboardId, std::int64_t score, const Callback<bool>& done);
    static void ReportProgress(const std::string& achievementId, double percent, const Callback<bool>& done);
    /// Those that were reported in this run, unless a script answers with a table of percentages by id.
    static void LoadAchievements(const Callback<const std::vector<Achievement>&>& done);
    static void ShowAchievements();
    static void ShowLeaderboards();

    bool hasLocalUser = true; ///< false: a device without these services

private:
    bool isSignedIn = false;
    Value::Table progress; ///< percent by achievement
};

} // namespace engine
