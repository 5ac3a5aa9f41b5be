#pragma once
#include <optional>
#include <span>
#include <string>

#include "engine/value/Value.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/social/ISocialService.h"

namespace game {

/// A vehicle's identity and parameters in a battle, as all players of the room know them.
class TankData {
public:
    TankData() = default;
    /// The combat parameters are those that the hangar worked out.
    explicit TankData(const VehicleInfo::Parameters& hangarParameters);

    int playerId = 0; ///< the owner's number in the room; bots have 900 and above
    std::string playerName;
    int playerLevel = 0;
    bool newbie = false;
    SocialPlatform socialPlatform = SocialPlatform::Undefined;
    std::string socialUID;
    std::string country;
    int patternId = 0;
    int decalId = 0;
    int maxArmor = 0;
    int armor = 0;
    int attack = 0;
    int rocketAttack = 0;
    float speed = 0;
    float rof = 0;
    float ircmRof = 0;
    float spineRotationPercentagesSpeed = 0;
    float bulletSpeed = 0;
    int teamId = 0;
    bool hideMyFlag = false;
    int profileId = 0; ///< bots: minus the player id
    bool vip = false;
    std::string clanName;
    int regeneration = 0;
    float takenDamageRatio = 0;
    int shield = 0;

    static engine::Value::Bytes Serialize(const TankData& data);
    static std::optional<TankData> Deserialize(std::span<const std::uint8_t> bytes);
    bool operator==(const TankData&) const = default;
};

} // namespace game
