#pragma once
#include <optional>

#include "server/Call.h"

namespace server {

/// Notes what a store has sold to the player; told again, it changes nothing. `shown` is the amount of money or the
/// days of VIP that the product's card promised. He has paid, so only a product that nobody knows and a robot that he
/// owns already are refused: false.
bool RecordPurchase(Call& call, const std::string& transactionId, const std::string& productId,
                    const std::optional<int>& shown);
/// Gives him what he has bought and not got yet.
void CreditPurchases(Call& call);

/// What the bank promises from now on: a game that runs on may sell it long after the options have changed.
void RememberCards(Database& database, const ServerContent& content);

/// Newbie kits, and the special market offer.
void WithdrawOffersOfOwnedVehicles(Call& call);

} // namespace server
