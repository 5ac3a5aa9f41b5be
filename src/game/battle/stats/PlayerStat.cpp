/*
 * Builds a player's line of the scoreboard and answers for his flag. Both flag methods copy the
 * value from his vehicle whenever it can be found, and fall back on the last copy once it is gone.
 */
#include "game/battle/stats/PlayerStat.h"

#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/VehicleController.h"

namespace game {

PlayerStat::PlayerStat(int playerId, int teamId, int playerLevel, std::string playerName, std::string countryCode,
                       bool vip, int profileId, std::string clanName)
    : playerId(playerId),
      teamId(teamId),
      playerName(std::move(playerName)),
      clanName(std::move(clanName)),
      playerLevel(playerLevel),
      vip(vip),
      profileId(profileId),
      countryCode(std::move(countryCode)) {}

bool PlayerStat::IsHidingFlag() {
    // The option of the player at this screen comes first: it can hide the flags of everybody, or
    // of all but himself, whatever their owners chose.
    const AvatarOption option = *ProfileInfo::avatarOption;
    if (countryCode.empty() || option == AvatarOption::showOnlyAvatars) return true;
    if (option == AvatarOption::showNothing && playerId != BattleController::MyPlayerId()) return true;
    if (const VehicleController* vehicle = BattleController::FindVehicle(playerId))
        hideMyFlag = vehicle->data->hideMyFlag;
    return hideMyFlag;
}

const std::string& PlayerStat::CountryCode() {
    if (const VehicleController* vehicle = BattleController::FindVehicle(playerId))
        countryCode = vehicle->data->country;
    // A reference to the member: a later call may change the text behind it.
    return countryCode;
}

} // namespace game
