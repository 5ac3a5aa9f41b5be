/*
 * Asks the server for the invitation fuel and passes its verdict on, with an analytics report only
 * after a success.
 */
#include "game/social/InvitationReward.h"

#include "game/data/options/GameData.h"
#include "game/net/server/HttpManager.h"
#include "game/services/analytics/GoldDecision.h"
#include "game/social/SocialSettings.h"
#include "game/social/WebTools.h"

namespace game {

using namespace engine;

void InvitationReward::Claim(GAEvent::Action reportedAs, const Callback<bool>& answered) {
    // On this path `answered` is never called.
    if (!SocialSettings::IsBonusForInviteAvailable()) return;
    // Both arguments are copied, since the answer may come after Claim has returned.
    Http::Manager::FuelForInvite(With(&Http::Manager::Instance(), [=](bool success, const Http::Response&) {
        if (success) ReportGoldDecision(GAEvent::Category::FuelBuying, reportedAs);
        answered(success);
    }));
}

void InvitationReward::LogToPage(bool success) {
    if (success) WebTools::LogToConsole(fmt::format("Fuel inreased by {}", *GameData::fuelForInvite));
}

} // namespace game
