#pragma once
#include <cstdint>

#include "game/core/time/Clock.h"
#include "game/data/Price.h"

namespace game {

class JsonPrefs;

/// A discount that runs until a moment of the server's clock.
class DiscountInfo {
public:
    explicit DiscountInfo(const JsonPrefs& prefs);

    int Val() const { return val; }          ///< percent
    std::int64_t DiscountTimeRemain() const; ///< seconds
    bool IsActive() const { return DiscountTimeRemain() >= 1 && val > 0; }
    Price GetDiscountPrice(const Price& price) const;

    /// Whether it began or ended since someone stored `IsActive` here.
    bool IsStateChanged() const { return IsActive() != LastCheckDiscountState; }
    bool LastCheckDiscountState = false;

private:
    UnixSecond endTime;
    int val;
};

} // namespace game
