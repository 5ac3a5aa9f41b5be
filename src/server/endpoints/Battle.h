#pragma once
#include "server/Call.h"

namespace server {

/// His game was closed in mid-battle, or its end never arrived: he gets what one gets who left at his last report. With
/// the next start of his game or of a battle, for from then on nobody can report more of it.
void CloseLastBattle(Call& call);

} // namespace server
