/*
 * Writes each analytics call down through Ports::Tell, which takes the arguments as one table and
 * brings no answer. Nothing is kept or checked here, so the calls do not depend on each other and
 * a script set for this port has no effect on them. Ports::Calls(PORT) gives them back in the
 * order in which they were made.
 */
#include "engine/ports/CustomAnalytics.h"

#include "engine/ports/Ports.h"

namespace engine {

void CustomAnalytics::SetUserId(const std::string& id) { Ports::Tell(PORT, "SetUserId", {{"id", id}}); }
void CustomAnalytics::SetDebugLog(bool on) { Ports::Tell(PORT, "SetDebugLog", {{"on", on}}); }
void CustomAnalytics::SendBufferedEvents() { Ports::Tell(PORT, "SendBufferedEvents"); }

void CustomAnalytics::SetApplicationVersion(const std::string& version) {
    Ports::Tell(PORT, "SetApplicationVersion", {{"version", version}});
}

void CustomAnalytics::Start(const std::string& applicationId, const std::string& key) {
    Ports::Tell(PORT, "Start", {{"id", applicationId}, {"appKey", key}});
}

void CustomAnalytics::CustomEvent(const std::string& name, Value::Table parameters) {
    Ports::Tell(PORT, "CustomEvent", {{"name", name}, {"parameters", std::move(parameters)}});
}

void CustomAnalytics::LevelUp(int level, Value::Table resources) {
    Value::Table arguments{{"level", level}};
    // The key is left out when there are no resources: level 5 alone is recorded as {"level": 5},
    // without an empty table beside it.
    if (!resources.empty()) arguments["resources"] = std::move(resources);
    Ports::Tell(PORT, "LevelUp", std::move(arguments));
}

void CustomAnalytics::CurrencyAccrual(int amount, const std::string& currency, Accrual accrual) {
    Ports::Tell(PORT, "CurrencyAccrual", {{"amount", amount}, {"currency", currency}, {"type", NameOf(accrual)}});
}

void CustomAnalytics::InAppPurchase(const std::string& id, const std::string& type, int amount, int price,
                                    const std::string& currency) {
    Ports::Tell(PORT, "InAppPurchase",
                {{"id", id}, {"type", type}, {"amount", amount}, {"price", price}, {"currency", currency}});
}

void CustomAnalytics::RealPayment(const std::string& paymentId, float price, const std::string& name,
                                  const std::string& currencyCode) {
    // The payment's id is recorded under "transactionId", and that is the key by which a reader of
    // the calls has to look for it.
    Ports::Tell(PORT, "RealPayment",
                {{"transactionId", paymentId}, {"price", price}, {"name", name}, {"currency", currencyCode}});
}

} // namespace engine
