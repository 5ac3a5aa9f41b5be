/*
 * Turns purchases, income and screenshots into analytics events and social posts. Purchases and
 * income end in LogEvent, which sends the player's level as the value and two pairs of subject and
 * id as action and label. Spent gold goes to DTDHelpTools instead. ShareScreen is a routine and
 * does its work only when it is resumed.
 */
#include "game/battle/stats/BattleReports.h"

#include "game/battle/flow/GameManager.h"
#include "game/boot/Loading.h"
#include "game/core/EnumExtensions.h"
#include "game/core/MiscTools.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/services/analytics/CustomEventHitBuilder.h"
#include "game/services/analytics/DTDHelpTools.h"
#include "game/services/analytics/GoogleAnalyticsWrapper.h"
#include "game/social/ISocialService.h"
#include "game/social/SocialSettings.h"

namespace game::BattleReports {

using GAEvent::Category;
using GAEvent::Subject;

namespace {

void LogEvent(Category category, Subject action, const auto& actionId, Subject label, const auto& labelId) {
    CustomEventHitBuilder event;
    event.SetParameter(category).SetValue(ProfileInfo::Level());
    event.SetParameter<GAEvent::Action>().SetSubject(action, actionId);
    event.SetParameter<GAEvent::Label>().SetSubject(label, labelId);
    GoogleAnalyticsWrapper::LogEvent(event);
}

// Sends a bracket such as a range of amounts, not the amount itself, as the label of both events.
// Zero and negative amounts send nothing.
void LogIncome(Category category, Subject subject, int amount, PriceCurrency brackets) {
    if (amount <= 0) return;
    const std::string bracket =
        EnumExtensions::ToFriendlyString(GAEvent::Converter::ToQuantitySubject(amount, brackets));
    // The battle is over by now, so its map is the previous scene, not the current one.
    LogEvent(category, Subject::MapName, Loading::PreviousScene(), subject, bracket);
    LogEvent(category, Subject::VehicleID, ProfileInfo::InstalledVehicle(), subject, bracket);
}

} // namespace

void GoldSpent(Category category, int gold) {
    DTDHelpTools::InAppPurchase("0", std::string(engine::NameOf(category)), 1, gold, "Gold");
}

void Purchase(Category category) {
    LogEvent(category, Subject::MapName, GameManager::CurrentMap(), Subject::VehicleID,
             ProfileInfo::InstalledVehicle());
}

void BonusPurchase(BonusType type) {
    LogEvent(Category::RespawnBonusBuying, Subject::MapName, GameManager::CurrentMap(), Subject::BonusType, type);
}

void Income(int silver, int gold, int experience) {
    LogIncome(Category::SilverEarnedInBattle, Subject::SilverAmount, silver, PriceCurrency::Silver);
    LogIncome(Category::GoldEarnedInBattle, Subject::GoldAmount, gold, PriceCurrency::Gold);
    // Experience has no currency of its own and is sorted by the brackets of silver.
    LogIncome(Category::ExperienceEarnedInBattle, Subject::ExperienceAmount, experience, PriceCurrency::Silver);
}

// The key is taken by value because the routine outlives the call that started it.
engine::Routine ShareScreen(std::string textKey) {
    // The picture must wait until the frame is drawn.
    co_yield engine::EndOfFrame;
    // Without a social service the routine ends and posts nothing.
    if (const auto service = SocialSettings::GetSocialService()) {
        service->Post(Localizer::GetText(textKey), MiscTools::GetScreenshot().Share());
    }
}

} // namespace game::BattleReports
