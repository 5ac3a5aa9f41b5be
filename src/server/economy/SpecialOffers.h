#pragma once

#include "server/Call.h"

namespace server {

// The one special market offer that a player may have: "Base" in the "Kits" of his profile.

/// The entry of the options that is sold as this product; none for other products.
engine::Value SpecialOfferOf(const Call& call, const std::string& productId);
/// The next one of the list, once the tutorials are done and the pause after the last one is over.
void MakeSpecialOffer(Call& call);
/// Keeps the seconds that are left true for a reply that carries them, and drops an offer that is over.
void CountDownSpecialOffer(Call& call);
void WithdrawSpecialOffer(Call& call);

} // namespace server
