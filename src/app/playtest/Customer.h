#pragma once
#include "app/playtest/Stage.h"

namespace playtest {

/// Leaves a veteran in the stage's lasting folder: his device in "player0", his account in "server".
void MakeCustomer(const StageOptions& options);

/// Plays that veteran's game against the stage's outside server, in real time, for whoever wants to kill either of
/// them. It does one deed, read from the standard input: "pack" buys consumables, "gold" buys in the device's store,
/// "battle" sits one out. Each line that it prints is out at once:
///
///     holds SILVER GOLD EXPERIENCE PIECES       in the hangar, before it reads the deed
///     asks                                      the request is about to leave
///     charged                                   the device's store has taken his money
///     confirmed SILVER GOLD EXPERIENCE PIECES   or "unanswered"
void PlayCustomer(const StageOptions& options);

} // namespace playtest
