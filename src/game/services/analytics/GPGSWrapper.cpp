#include "game/services/analytics/GPGSWrapper.h"

#include "engine/core/Log.h"
#include "engine/ports/GameServices.h"
#include "game/data/options/GameFacts.h"
#include "game/rewards/Achievments.h"
#include "game/services/analytics/ServiceSettings.h"

namespace game {

using namespace engine;

namespace {

void ReportBalance(int& previous, int total, ServiceSettingsKeys::Field getting, ServiceSettingsKeys::Field spending) {
    const int before = std::exchange(previous, total);
    if (before == 0 || before == total || !ServiceSettings::Services()) return;
    if (const auto* service = (*ServiceSettings::Services())[ServiceSettingsKeys::Service::GooglePlayGames]) {
        GameServices::IncrementEvent((*service)[total > before ? getting : spending], std::abs(total - before));
    }
}

} // namespace

void GPGSWrapper::LogBalanceChange(int silverTotal, int goldTotal) {
    if (GameFacts::IsGame(Game::AmazonBuild) || GameFacts::IsGame(Game::XiaomiBuild)) return;
    if (GameServices::IsSignedIn()) return Report(silverTotal, goldTotal);
    Achievments* achievements = Achievments::Instance();
    if (!achievements) return;
    achievements->AuthenticateIfNeeded(With(achievements, [silverTotal, goldTotal](bool isSignedIn) {
        if (isSignedIn) return Report(silverTotal, goldTotal);
        Log::Error("Cant LogBalanceChange silver: {}, gold: {} because social authentication failed!", silverTotal,
                   goldTotal);
    }));
}

void GPGSWrapper::Report(int silverTotal, int goldTotal) {
    using enum ServiceSettingsKeys::Field;
    ReportBalance(*previousSilverAmountTotal, silverTotal, GettingSilverEventKey, SpendingSilverEventKey);
    ReportBalance(*previousGoldAmountTotal, goldTotal, GettingGoldEventKey, SpendingGoldEventKey);
}

} // namespace game
