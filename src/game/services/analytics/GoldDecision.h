#pragma once
#include "game/services/analytics/GAEvent.h"

namespace game {

/// Tells the analytics what the player did about something that costs gold, with his level and the gold that he has.
void ReportGoldDecision(GAEvent::Category category, GAEvent::Action action);

} // namespace game
