#pragma once
#include <cstdint>

#include "server/Call.h"

namespace server {

// The consumables and super weapons that a player holds: "Consumables" of his profile.

/// So many pieces; of a super weapon so many hours, on top of the time that it has left.
void GiveConsumable(Call& call, int id, double amount);
/// What one purchase brings: its "countToBuy", or its "lifetime".
void GivePack(Call& call, int id);
/// One piece less, for its use in a battle; what was taken along and not used stays his. A super weapon lasts for its
/// time, however often it is used.
void UseConsumable(Call& call, int id);

} // namespace server
