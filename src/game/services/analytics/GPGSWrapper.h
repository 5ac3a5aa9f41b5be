#pragma once
#include "engine/core/PerApp.h"

namespace game {

/// Tells the platform's game services what the player gains and spends.
class GPGSWrapper {
public:
    /// The first report of a run only records the totals, and so does the one after a total of 0.
    static void LogBalanceChange(int silverTotal, int goldTotal);

private:
    static void Report(int silverTotal, int goldTotal);

    static inline engine::PerApp<int> previousSilverAmountTotal{0};
    static inline engine::PerApp<int> previousGoldAmountTotal{0};
};

} // namespace game
