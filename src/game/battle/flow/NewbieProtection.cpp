/*
 * Requires both conditions at once: a count of 4 battles still passes, 5 does not, whichever
 * vehicle is installed.
 */
#include "game/battle/flow/NewbieProtection.h"

#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

bool NewbieProtection::IsNewbie() {
    return BattleStatisticsManager::BattlesCount() < NEWBIE_BATTLES_AMOUNT &&
           ProfileInfo::InstalledVehicle() == NEWBIE_VEHICLE_ID;
}

} // namespace game
