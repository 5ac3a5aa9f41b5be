/*
 * Reads and changes the gold and silver balances, and announces both together after a change.
 * Spending goes through `CanBuy` first, so a refused purchase alters nothing and sends no event.
 */
#include "game/data/profile/ProfileInfo.h"
#include "engine/math/Numbers.h"
#include "game/core/events/Dispatcher.h"

namespace game {

namespace {
void AnnounceMoney() {
    Dispatcher::Send(EventId::ProfileMoneyChange, EventInfo_II(ProfileInfo::Gold(), ProfileInfo::Silver()));
}
} // namespace

int ProfileInfo::GetMoneyValue(PriceCurrency currency) {
    if (currency == PriceCurrency::Gold) return *gold;
    return currency == PriceCurrency::Silver ? *silver : 0;
}

bool ProfileInfo::CanBuy(const Price& price) {
    // `GetMoneyValue` gives 0 for other currencies, so without this a price of 0 in one of them
    // would pass.
    const bool isKnown = price.currency == PriceCurrency::Gold || price.currency == PriceCurrency::Silver;
    return isKnown && GetMoneyValue(price.currency) >= price.value;
}

bool ProfileInfo::WriteoffBalance(const Price& price) {
    // Also ensures that whatever isn't gold below is silver. A price of 100 against a balance of
    // 100 passes and leaves 0.
    if (!CanBuy(price)) return false;
    *(price.currency == PriceCurrency::Gold ? gold : silver) -= price.value;
    AnnounceMoney();
    return true;
}

bool ProfileInfo::ReplenishBalance(const Price& price) {
    // The tutorial battle pays nothing into the balance, and the caller learns it from the false.
    if (IsBattleTutorial()) return false;
    // Added as doubles, so the sum can't overflow an int before it is made whole.
    if (price.currency == PriceCurrency::Gold) *gold = engine::Truncate(static_cast<double>(*gold) + price.value);
    if (price.currency == PriceCurrency::Silver) *silver = engine::Truncate(static_cast<double>(*silver) + price.value);
    AnnounceMoney();
    return true;
}

} // namespace game
