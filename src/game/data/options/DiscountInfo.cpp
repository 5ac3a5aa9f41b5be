/*
 * Reads a discount's end and percentage, and derives the remaining time and the reduced price from
 * them.
 */
#include "game/data/options/DiscountInfo.h"

#include "engine/math/Numbers.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameFacts.h"
#include "rules/Discounts.h"

namespace game {

DiscountInfo::DiscountInfo(const JsonPrefs& prefs)
    : endTime(prefs.ValueDouble("endTime", -1)), val(prefs.ValueInt("discount", -1)) {
    // Set in the body, once `endTime` and `val` hold their values, so `IsStateChanged` starts from
    // the true state.
    LastCheckDiscountState = IsActive();
}

std::int64_t DiscountInfo::DiscountTimeRemain() const {
    // With 0.9 seconds left this gives 0, and `IsActive` is already false.
    return engine::Truncate<std::int64_t>(endTime - GameFacts::CorrectedCurrentTimeStamp());
}

Price DiscountInfo::GetDiscountPrice(const Price& price) const {
    return {rules::DiscountedAmount(price.value, val), price.currency};
}

} // namespace game
