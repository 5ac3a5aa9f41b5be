/*
 * Passes the game's requests to the platform's services through Ports and keeps the sign-in flag
 * and the reported percentages in the current App's GameServices. Both change when an answer
 * arrives, not when the call is made. Accepted percentages come back through LoadAchievements as
 * its usual result.
 */
#include "engine/ports/GameServices.h"

#include "engine/core/App.h"

namespace engine {

bool GameServices::IsSignedIn() { return App::Current().Use<GameServices>().isSignedIn; }

void GameServices::SignIn(const Callback<bool>& done) {
    GameServices* services = &App::Current().Use<GameServices>();
    Ports::Ask(PORT, "SignIn", {}, false, [services, done](const PortAnswer& answer) {
        // The answer replaces the flag, so a later answer of false also ends an earlier sign-in.
        services->isSignedIn = answer.result.AsBool();
        done(services->isSignedIn);
    });
}

bool GameServices::HasLocalUser() { return App::Current().Use<GameServices>().hasLocalUser; }

std::string GameServices::UserId() { return IsSignedIn() ? "local-user" : ""; }

void GameServices::Activate() { Ports::Tell(PORT, "Activate"); }

void GameServices::ReportScore(const std::string& leaderboardId, std::int64_t score, const Callback<bool>& done) {
    Ports::Ask(PORT, "ReportScore", {{"id", leaderboardId}, {"score", score}}, true,
               [done](const PortAnswer& answer) { done(answer.result.AsBool()); });
}

void GameServices::ReportProgress(const std::string& achievementId, double percent, const Callback<bool>& done) {
    GameServices* services = &App::Current().Use<GameServices>();
    Ports::Ask(PORT, "ReportProgress", {{"id", achievementId}, {"percent", percent}}, true,
               [=](const PortAnswer& answer) {
                   // Only an accepted report is kept, and the last one counts: 50 after 80 leaves
                   // 50.
                   if (answer.result.AsBool()) services->progress[achievementId] = percent;
                   done(answer.result.AsBool());
               });
}

void GameServices::LoadAchievements(const Callback<const std::vector<Achievement>&>& done) {
    // The percentages are taken at the time of asking; a report whose answer is still on its way
    // is missing from the usual result.
    Ports::Ask(PORT, "LoadAchievements", {}, App::Current().Use<GameServices>().progress,
               [done](const PortAnswer& answer) {
                   std::vector<Achievement> all;
                   // Completion is worked out from the percentage: 100 counts, 99.5 does not.
                   for (const auto& [id, percent] : answer.result.AsTable())
                       all.push_back({id, percent.AsDouble(), percent.AsDouble() >= 100});
                   done(all);
               });
}

void GameServices::ShowAchievements() { Ports::Tell(PORT, "ShowAchievements"); }

void GameServices::ShowLeaderboards() { Ports::Tell(PORT, "ShowLeaderboards"); }

void GameServices::IncrementEvent(const std::string& eventId, int steps) {
    Ports::Tell(PORT, "IncrementEvent", {{"id", eventId}, {"steps", steps}});
}

} // namespace engine
