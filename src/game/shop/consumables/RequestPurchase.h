#pragma once
#include "engine/core/Handler.h"
#include "game/core/events/EventId.h"
#include "game/data/Price.h"

namespace game {

// What the purchases of consumables and of kits have in common.

/// Posts the id under `field`, with the price that is shown. `catalogue` is the part of the options that lists it.
/// `onAnswer` learns whether it was bought. A purchase is announced by `boughtEvent`, with the id, also when the page
/// that asked is gone by then.
void RequestPurchase(const char* path, const char* field, int id, const char* catalogue, const Price& price,
                     EventId boughtEvent, const engine::Callback<bool>& onAnswer);

} // namespace game
