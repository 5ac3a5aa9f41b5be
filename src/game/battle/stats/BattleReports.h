#pragma once
#include <string>

#include "engine/core/Routine.h"
#include "game/data/BonusType.h"
#include "game/services/analytics/GAEvent.h"

/// What the battle's windows tell the analytics services and the social networks.
namespace game::BattleReports {

/// The category names the kind of purchase.
void GoldSpent(GAEvent::Category category, int gold);
/// By map and vehicle.
void Purchase(GAEvent::Category category);
/// By map and kind of bonus.
void BonusPurchase(BonusType type);
/// Back in the hangar: each amount above 0 by its bracket, once with the map and once with the vehicle.
void Income(int silver, int gold, int experience);

/// Posts the text of that key with a picture of the screen, at the end of the frame.
engine::Routine ShareScreen(std::string textKey);

} // namespace game::BattleReports
