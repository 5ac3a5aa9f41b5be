#pragma once

namespace gathmor {

/// Gives the stand-in of the device's store, in the current App, what a real store has on its own servers: it sells the
/// bank's catalogue, for no money, and tells the game's server of each purchase.
void OpenTestStore();

} // namespace gathmor
