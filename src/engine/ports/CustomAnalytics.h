/*
 * Declares static calls that need no object and share no state; the tables of parameters and
 * resources are taken by value, so that they can be moved on into the record.
 */
#pragma once
#include <string>

#include "engine/value/Enum.h"
#include "engine/value/Value.h"

namespace engine {

/// The analytics service that takes custom events, level-ups, currency and payments.
struct CustomAnalytics {
    // The calls are recorded under this text, and Ports::Calls has to be asked with the same one.
    static constexpr const char* PORT = "DevToDev";
    // The names go into the record through NameOf, so renaming one changes what is recorded.
    ENUM_IN_CLASS(Accrual, int, Earned, Purchased)

    static void SetUserId(const std::string& id);
    static void SetApplicationVersion(const std::string& version);
    static void SetDebugLog(bool on);
    static void Start(const std::string& applicationId, const std::string& key);

    /// Parameters are texts and integers, in their order.
    static void CustomEvent(const std::string& name, Value::Table parameters = {});
    static void LevelUp(int level, Value::Table resources = {});
    static void CurrencyAccrual(int amount, const std::string& currency, Accrual accrual);
    static void InAppPurchase(const std::string& id, const std::string& type, int amount, int price,
                              const std::string& currency);
    static void RealPayment(const std::string& paymentId, float price, const std::string& name,
                            const std::string& currencyCode);
    static void SendBufferedEvents();
};

} // namespace engine
