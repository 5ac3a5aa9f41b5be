#include "game/services/analytics/GPGSWrapper.h"

#include "engine/ports/GameServices.h"
#include "game/data/options/GameData.h"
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
    if (GameData::IsGame(Game::AmazonBuild) || GameData::IsGame(Game::XiaomiBuild)) return;
    if (GameServices::IsSignedIn()) return Report(silverTotal, goldTotal);
    // LATER(Achievments): where it exists, AuthenticateIfNeeded, then Report with these totals, or on failure the error
    // "Cant LogBalanceChange silver: {0}, gold: {1} because social authentication failed!"
}

void GPGSWrapper::Report(int silverTotal, int goldTotal) {
    using enum ServiceSettingsKeys::Field;
    ReportBalance(*previousSilverAmountTotal, silverTotal, GettingSilverEventKey, SpendingSilverEventKey);
    ReportBalance(*previousGoldAmountTotal, goldTotal, GettingGoldEventKey, SpendingGoldEventKey);
}

} // namespace game
