#pragma once

namespace game {

/// Another device has the account now. This one takes it back only when the player wants, or both would throw each
/// other out for ever.
void AskToPlayHere();

} // namespace game
