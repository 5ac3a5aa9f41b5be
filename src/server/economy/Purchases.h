#pragma once
#include "server/Call.h"

namespace server {

/// Notes what a store has sold to the player; told again, it changes nothing. False for what he can't buy.
bool RecordPurchase(Call& call, const std::string& transactionId, const std::string& productId);
/// Gives him what he has bought and not got yet.
void CreditPurchases(Call& call);

/// The newcomers' kits, for a time from his first start.
void OfferKits(Call& call);
void WithdrawKitsOfOwnedVehicles(Call& call);
/// The gold kit's reward of a new day, put aside until he collects it.
void AddDailyKitGold(Call& call);

} // namespace server
