#pragma once
#include <string>

#include "game/data/MapId.h"
#include "game/services/analytics/AnalyticsNames.h"

namespace game {

/// The named events that the game sends to the custom-event analytics.
struct DTDShortSender {
    /// Once for an installation. A step reached before the service is ready is recorded and never sent.
    static void BegginerStep(game::BegginerStep step);
    static void LevelUp();
    static void CurrencyEarned(CurrencyType type, int value);
    static void CurrencyPurchased(CurrencyType type, int value);
    static void UserOpenPage(PageOrDirectoryName pageName);

    static void GoToBattle(MapId mapId);
    static void FpsStat(double average, double minimal);
    static void ConnectionStat();
    static void AfterBattleStatistic();

    static void CircleFortune(int fortuneCount, int session);
    static void StartSpecialMarketOffersPage(const std::string& title);
    static void ShowSpecialMarketOffersPage(const std::string& title);
    static void ClickBuySpecialMarketOffersPage(const std::string& title);
    static void ClickNotificationSpecialMarketOffers(const std::string& title);

    // The name of the quest's action, and how much of it the quest asks for.
    static void UserSawNewQuest(const std::string& questAction, int amount);
    static void RewardForQuestReceived(const std::string& questAction, int questsLeft, int amount);
    static void RewardForQuestStreakReceived();
};

struct CheckRecordingInMemory {
    /// Whether the step was recorded before; it is from now on.
    static bool CheckRecordingBegginerStepInMemory(BegginerStep step);
};

} // namespace game
