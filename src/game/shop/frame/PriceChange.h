#pragma once
#include "engine/value/Value.h"

namespace game {

/// The server was started with other prices than this game knows, and has refused a purchase: takes over its options
/// and tells the player. `EventId::ShopManagerItemsLoaded` lets the open pages show them.
void TakeNewPrices(const engine::Value& options);

} // namespace game
