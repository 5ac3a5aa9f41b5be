#pragma once
#include "server/Call.h"

namespace server {

// The kits that the bank offers once to each new player. What he gets for his money stands in StorePurchases.cpp.

/// For a time from his first start.
void OfferNewbieKits(Call& call);
/// The gold kit's reward of a new day, put aside until he collects it.
void AddDailyKitGold(Call& call);
void PayGoldKit(Call& call);

} // namespace server
