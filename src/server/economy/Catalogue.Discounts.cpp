#include "server/economy/Catalogue.h"

#include "engine/math/Numbers.h"

namespace server {

using engine::Value;

/// The game shows the same: `DiscountInfo::GetDiscountPrice`.
Value CatalogueEntry::Discounted(const Value& price) const {
    const int percent = WholeNumber(offer["discount"]);
    const bool isRunning = offer["endTime"].AsText() == "week" || offer["endTime"].AsInt64() > call.now;
    if (percent <= 0 || !isRunning) return price;
    const float factor = 1 + static_cast<float>(percent) / -100;
    const int amount = engine::Truncate(static_cast<float>(WholeNumber(price["value"])) * factor);
    return Value::Table{{"currency", price["currency"]}, {"value", std::max(amount, 0)}};
}

} // namespace server
