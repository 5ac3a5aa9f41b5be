#pragma once
#include "engine/ports/CustomAnalytics.h"

namespace game {

/// The calls of the custom-event analytics; each is dropped until the service is ready.
struct DTDHelpTools {
    static void SendEvent(const std::string& key, engine::Value::Table parameters = {});
    static void LevelUp(int level, engine::Value::Table resources);
    static void CurrencyAccrual(int currencyAmount, const std::string& currencyName,
                                engine::CustomAnalytics::Accrual accrual);
    static void InAppPurchase(const std::string& purchaseId, const std::string& purchaseType, int purchaseAmount,
                              int purchasePrice, const std::string& purchasePriceCurrency);
    static void RealPayment(const std::string& paymentId, float inAppPrice, const std::string& inAppName,
                            const std::string& inAppCurrencyISOCode);
};

} // namespace game
