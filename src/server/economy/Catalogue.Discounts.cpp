/*
 * Lowers a price by the percentage of the entry's offer while that offer runs.
 */
#include "server/economy/Catalogue.h"

#include "rules/Discounts.h"

namespace server {

using engine::Value;

Value CatalogueEntry::Discounted(const Value& price) const {
    const int percent = WholeNumber(offer["discount"]);
    // The end "week" is no time to compare, so such an offer always counts as running.
    const bool isRunning = offer["endTime"].AsText() == "week" || UnixSecond(offer["endTime"]) > call.now;
    if (percent <= 0 || !isRunning) return price;
    return Value::Table{{"currency", price["currency"]},
                        {"value", rules::DiscountedAmount(WholeNumber(price["value"]), percent)}};
}

} // namespace server
