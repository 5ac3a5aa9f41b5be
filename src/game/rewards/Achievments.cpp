/*
 * Works out which achievements the player has earned and keeps the profile and the device's game
 * services in step. When the hangar is ready, unknown and unearned entries leave
 * ProfileInfo::savedAchievements, newly earned ones enter as false, and sign-in is tried. After
 * sign-in the score goes out, the services' achievements are loaded and written over the saved
 * flags, and what is still false is reported. The static achievementsToReport holds the names in
 * flight; a coroutine waits until it is empty and then saves the profile.
 */
#include "game/rewards/Achievments.h"

#include "engine/device/Device.h"
#include "engine/ports/GameServices.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/rewards/AchievementsIds.h"
#include "game/social/SocialSettings.h"

namespace game {

using namespace engine;

namespace {

using AchievementId = AchievementsIds::Id;

// Ids up to this one equal the level they stand for; from 37 (Newbie) on they are not levels, so a
// comparison with this value tells the two kinds apart.
constexpr int LAST_ACHIEVED_LEVEL = static_cast<int>(AchievementId::ReachedLevel36);

struct Threshold {
    AchievementId id;
    const char* statistic; ///< none: days in a row, which are never taken back
    int least;
};

// clang-format off
constexpr Threshold THRESHOLDS[] = {
    {AchievementId::Terminator,   "MaxKillsInARow",  4},
    {AchievementId::Killer,       "MaxKillsInARow",  3},
    {AchievementId::Annihilator,  "MaxKillsInARow",  2},
    {AchievementId::Wanderer,     "TotalMileage",    1'000'000},
    {AchievementId::Traveler,     "TotalMileage",    100'000},
    {AchievementId::Scout,        "TotalMileage",    10'000},
    {AchievementId::Professional, "BattlesCount",    1'000},
    {AchievementId::Experienced,  "BattlesCount",    100},
    {AchievementId::Newbie,       "BattlesCount",    10},
    {AchievementId::Colonel,      "TotalPlayedTime", 360'000},
    {AchievementId::Sergeant,     "TotalPlayedTime", 36'000},
    {AchievementId::Soldier,      "TotalPlayedTime", 3'600},
    {AchievementId::Fan,          nullptr,           50},
    {AchievementId::Admirer,      nullptr,           30},
    {AchievementId::Gamer,        nullptr,           10},
};
// clang-format on

void AddAchievment(AchievementId id) { ProfileInfo::savedAchievements->try_emplace(NameOf(id), false); }

// Tells whether a saved achievement must be taken back. ReachedLevel5 is unearned at level 4 and
// earned at level 5. Survivor has no row in THRESHOLDS, so it stays once it is saved.
bool IsUnearned(AchievementId id) {
    if (static_cast<int>(id) <= LAST_ACHIEVED_LEVEL) return ProfileInfo::Level() < static_cast<int>(id);
    const Threshold* threshold = std::ranges::find(THRESHOLDS, id, &Threshold::id);
    if (threshold == std::end(THRESHOLDS) || !threshold->statistic) return false;
    const auto& statistics = *BattleStatisticsManager::OverallBattleStats;
    const auto reached = statistics.find(threshold->statistic);
    // A statistic that is absent proves nothing, so the achievement stays. With TotalMileage at
    // 9,999 Scout is taken back, at 10,000 it is kept.
    return reached != statistics.end() && reached->second < threshold->least;
}

} // namespace

void Achievments::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&Achievments::OnHangarInit>(this));
}

void Achievments::OnStarted() {
    if (AchievementsIds::CurrentPlayService() != AchievementsIds::PlayServiceType::Disabled) return;
    Dispatcher::Send(EventId::GameCenterDisabled);
    Destroy(*this);
}

void Achievments::OnHangarInit() {
    AchievementsIds::Init();
    // Names that the enum does not have are dropped first, so that the later steps meet only keys
    // that can be parsed.
    erase_if(*ProfileInfo::savedAchievements, [](const auto& entry) { return !ParseEnum<AchievementId>(entry.first); });
    CheckForCompletedAchievements();
    AuthenticateIfNeeded();
}

void Achievments::DeleteUnearnedAchievements() {
    erase_if(*ProfileInfo::savedAchievements, [](const auto& entry) {
        AchievementId id{};
        return AchievementsIds::GetAchieveIdFromEnumString(entry.first, id) && IsUnearned(id);
    });
}

void Achievments::CheckForCompletedAchievements() {
    // Taking back comes before adding, and adding uses try_emplace: an entry that is still earned
    // keeps its true flag, while one that was taken back and is earned again starts at false and
    // is reported anew.
    DeleteUnearnedAchievements();
    auto& battle = *BattleStatisticsManager::BattleStats;
    if (battle["ProperEndBattle"] == 1 && *BattleStatisticsManager::isRoomFull && battle["Deaths"] == 0) {
        AddAchievment(AchievementId::Survivor);
    }
    // Each row is checked by itself: a MaxKillsInARow of 3 adds Killer and Annihilator but not
    // Terminator.
    for (const auto& [id, statistic, least] : THRESHOLDS) {
        if ((statistic ? BattleStatisticsManager::OverallStat(statistic) : *ProfileInfo::daysInARow) >= least)
            AddAchievment(id);
    }
    if (ProfileInfo::Level() > LAST_ACHIEVED_LEVEL) return;
    for (int level = 2; level <= ProfileInfo::Level(); ++level) AddAchievment(static_cast<AchievementId>(level));
}

void Achievments::AuthenticateIfNeeded(const Callback<bool>& callback) {
    if (Device::Facts().isDevelopmentBuild)
        return Log::Error("Signing in to the game services is disabled in development builds");
    if (GameFacts::IsGame(Game::AmazonBuild | Game::XiaomiBuild) || !ProfileInfo::IsBattleTutorialCompleted()) return;
    if (!GameServices::HasLocalUser()) {
        Log::Error("The game services have no local user: achievements are disabled");
        return callback(false);
    }
    if (GameServices::IsSignedIn()) {
        Log::Info("Loading achievements");
        OnSuccessfullAuthentication();
        return callback(true);
    }
    GameServices::Activate();
    // The answer may come in a later scene: it is bound to what lives for the whole run.
    GameServices::SignIn(With(&Http::Manager::Instance(), [callback](bool isSignedIn) {
        // The caller is answered before the check for the component, so it hears the result even
        // when the hangar is gone by then.
        callback(isSignedIn);
        if (!HasInstance()) return Log::Info("Ignore social authenticating, bacause we are not in hangar.");
        if (!isSignedIn) return Log::Warning("Achievments.AuthenticateIfNeeded(). Auth FAILED !!!");
        Instance()->OnSuccessfullAuthentication();
    }));
}

void Achievments::OnSuccessfullAuthentication() {
    const std::string board = AchievementsIds::GetLeaderboardId();
    GameServices::ReportScore(board, ProfileInfo::Experience(), With(this, [board](bool isDone) {
                                  Log::Info("Reporting Scores to leaderboard {}. Result: {}", board,
                                            isDone ? "True" : "False");
                              }));
    GameServices::LoadAchievements(On<&Achievments::ProcessLoadedAchievements>(this));
}

void Achievments::ProcessLoadedAchievements(const std::vector<GameServices::Achievement>& loaded) {
    for (const GameServices::Achievement& achievement : loaded) {
        AchievementId id{};
        if (!AchievementsIds::GetAchievementIdFromStoreId(achievement.id, id)) continue;
        const auto saved = ProfileInfo::savedAchievements->find(NameOf(id));
        // The services' answer wins in both directions: a saved true goes back to false when they
        // do not have the achievement as completed, and it is then reported again. Achievements
        // that the profile lacks are not added.
        if (saved != ProfileInfo::savedAchievements->end()) saved->second = achievement.isCompleted;
    }
    StartTask(ReportAllAchievements());
}

Task<> Achievments::ReportAllAchievements() {
    achievementsToReport->clear();
    for (const auto& [name, isReported] : *ProfileInfo::savedAchievements) {
        if (isReported.AsBool()) continue;
        // The name goes into the list before the call, because ReportAchievement takes an unknown
        // name out at once; in the other order it would stay, and the wait below would not end.
        achievementsToReport->push_back(name);
        ReportAchievement(name);
    }
    if (achievementsToReport->empty()) co_return; // each change of a balance comes here, and a save may cause one
    while (!achievementsToReport->empty()) co_yield NextFrame;
    ProfileInfo::SaveToServer();
}

void Achievments::ReportAchievement(const std::string& name) {
    AchievementId id{};
    if (!AchievementsIds::GetAchieveIdFromEnumString(name, id)) {
        std::erase(*achievementsToReport, name);
        return;
    }
    GameServices::ReportProgress(AchievementsIds::GetAchievementIdFromDataDic(id), 100,
                                 With(Instance(), [name](bool isDone) {
                                     if (isDone) (*ProfileInfo::savedAchievements)[name] = true;
                                     // A failure takes the name out too, which lets the waiting
                                     // coroutine finish; the flag stays false, so the next run
                                     // reports it again.
                                     std::erase(*achievementsToReport, name);
                                 }));
}

// Shows the screen at once when signed in; otherwise it signs in first, and the answer decides
// between the screen and the refusal in the log. Where AuthenticateIfNeeded gives no answer,
// neither happens.
void Achievments::ShowScreen(void (*show)(), const char* refusal) {
    if (!HasInstance()) return;
    if (!GameServices::HasLocalUser())
        return Log::Error("The game services have no local user: their screen can't be shown");
    if (GameServices::IsSignedIn()) return show();
    Instance()->AuthenticateIfNeeded(
        With(Instance(), [show, refusal](bool isSignedIn) { isSignedIn ? show() : Log::Error("{}", refusal); }));
}

void Achievments::ShowMyLeaderboard() {
    ShowScreen(GameServices::ShowLeaderboards, "Can't ShowMyLeaderboard! Auth failed!");
}

void Achievments::ShowMyAchievments() {
    ShowScreen(GameServices::ShowAchievements, "Can't ShowMyAchievments! Auth failed!");
}

void Achievments::ReportAchievementWeb(const std::string& name) {
    const auto id = ParseEnum<AchievementId>(name);
    // Killer passes and is posted as 41 with the text of the key textKillerPost; ReachedLevel5 and
    // names outside the enum stop here.
    if (!id || static_cast<int>(*id) <= LAST_ACHIEVED_LEVEL) return;
    SocialSettings::GetSocialService()->PostAchievement(
        static_cast<int>(*id), Localizer::GetText("text" + name + "Post", Device::Facts().productName));
}

} // namespace game
