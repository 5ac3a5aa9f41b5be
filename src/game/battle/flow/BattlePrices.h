#pragma once

namespace game {

/// What a battle sells for gold; the next one costs more. The server charges the same sums:
/// economy/BattleCharges.cpp. The way back into the battle at once has its price in the server's options,
/// `hastenPrice`.
class BattlePrices {
public:
    static constexpr int BONUS_START_PRICE = 1;   ///< for the first bonus bought after a death
    static constexpr int PROLONG_START_PRICE = 4; ///< for the first prolongation
    static constexpr float BONUS_PRICE_INCREASE_RATIO = 2;
    static constexpr float PROLONG_PRICE_INCREASE_RATIO = 2;
};

} // namespace game
