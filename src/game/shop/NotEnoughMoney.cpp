#include "game/shop/NotEnoughMoney.h"

#include "game/shop/bank/Bank.h"

namespace game {

bool CanPayElseOpenBank(const Price& price, bool isSpoken) {
    if (price.PlayerHasThisMoney()) return true;
    Bank::GoToBank(price.currency, true, isSpoken);
    return false;
}

} // namespace game
