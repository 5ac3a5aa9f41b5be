#include "game/services/analytics/DTDHelpTools.h"

#include "game/services/analytics/DevToDevAnalyticsWrapper.h"

namespace game {

using namespace engine;

void DTDHelpTools::SendEvent(const std::string& key, Value::Table parameters) {
    if (DevToDevAnalyticsWrapper::IsReady()) CustomAnalytics::CustomEvent(key, std::move(parameters));
}

void DTDHelpTools::LevelUp(int level, Value::Table resources) {
    if (DevToDevAnalyticsWrapper::IsReady()) CustomAnalytics::LevelUp(level, std::move(resources));
}

void DTDHelpTools::CurrencyAccrual(int currencyAmount, const std::string& currencyName,
                                   CustomAnalytics::Accrual accrual) {
    if (DevToDevAnalyticsWrapper::IsReady()) CustomAnalytics::CurrencyAccrual(currencyAmount, currencyName, accrual);
}

void DTDHelpTools::InAppPurchase(const std::string& purchaseId, const std::string& purchaseType, int purchaseAmount,
                                 int purchasePrice, const std::string& purchasePriceCurrency) {
    if (!DevToDevAnalyticsWrapper::IsReady()) return;
    CustomAnalytics::InAppPurchase(purchaseId, purchaseType, purchaseAmount, purchasePrice, purchasePriceCurrency);
}

void DTDHelpTools::RealPayment(const std::string& paymentId, float inAppPrice, const std::string& inAppName,
                               const std::string& inAppCurrencyISOCode) {
    if (!DevToDevAnalyticsWrapper::IsReady()) return;
    CustomAnalytics::RealPayment(paymentId, inAppPrice, inAppName, inAppCurrencyISOCode);
}

} // namespace game
