#include "game/data/options/DiscountInfo.h"

#include "engine/math/Numbers.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameFacts.h"

namespace game {

DiscountInfo::DiscountInfo(const JsonPrefs& prefs)
    : endTime(prefs.ValueDouble("endTime", -1)), val(prefs.ValueInt("discount", -1)) {
    LastCheckDiscountState = IsActive();
}

std::int64_t DiscountInfo::DiscountTimeRemain() const {
    return engine::Truncate<std::int64_t>(endTime - GameFacts::CorrectedCurrentTimeStamp());
}

/// The server takes the same: `CatalogueEntry::Discounted`.
Price DiscountInfo::GetDiscountPrice(const Price& price) const {
    const float factor = 1 + static_cast<float>(val) / -100;
    const int amount = engine::Truncate(static_cast<float>(price.value) * factor);
    return {std::max(amount, 0), price.currency};
}

} // namespace game
