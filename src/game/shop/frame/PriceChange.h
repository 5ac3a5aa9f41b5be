#pragma once
#include "engine/value/Value.h"

namespace game {

/// The server was started with other prices or rewards than this game knows, and has refused a purchase, a claim or a
/// battle: takes over its options and tells the player. `EventId::ShopManagerItemsLoaded` lets the open pages show
/// them. Outside the hangar they wait for the next one.
void TakeNewPrices(const engine::Value& options);
/// Before a hangar loads.
void TakeWaitingPrices();

} // namespace game
