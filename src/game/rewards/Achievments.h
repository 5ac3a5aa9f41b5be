#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "engine/ports/GameServices.h"
#include "game/core/scene/Singleton.h"

namespace game {

/// Derives the achievements from level and statistics at each return to the hangar, keeps them in the profile, and
/// mirrors them to the device's game services. In the profile true means that the services have it.
class Achievments : public engine::Component, public Singleton<Achievments, SecondCopy::Replaces> {
public:
    /// No answer at all where no sign-in is tried: in development builds, some stores, and the battle tutorial.
    void AuthenticateIfNeeded(const engine::Callback<bool>& callback = {});
    // For buttons; nothing without the component.
    static void ShowMyLeaderboard();
    static void ShowMyAchievments();
    /// In a network's page it is posted to the player's wall; those of levels are not.
    static void ReportAchievementWeb(const std::string& name);

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(Achievments, (engine::Component), (ShowMyLeaderboard, ShowMyAchievments), (), ())

private:
    static void ShowScreen(void (*show)(), const char* refusal);
    static void CheckForCompletedAchievements();
    static void DeleteUnearnedAchievements();
    void OnHangarInit();
    void OnSuccessfullAuthentication();
    void ProcessLoadedAchievements(const std::vector<engine::GameServices::Achievement>& loaded);
    engine::Task<> ReportAllAchievements();
    static void ReportAchievement(const std::string& name);

    static inline engine::PerApp<std::vector<std::string>> achievementsToReport; ///< whose report is in flight
};

} // namespace game
