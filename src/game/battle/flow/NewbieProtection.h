#pragma once

namespace game {

/// In his first battles, and only in the first robot, a player deals more damage and takes less.
class NewbieProtection {
public:
    static constexpr float NEWBIE_DAMAGE_RATIO = 2; ///< deals that much more, takes that much less

    static bool IsNewbie(); ///< the local player; of the others `TankData::newbie` tells it

private:
    static constexpr int NEWBIE_BATTLES_AMOUNT = 5; ///< with fewer lifetime battles a player is a newbie
    static constexpr int NEWBIE_VEHICLE_ID = 1;     ///< as long as this vehicle is installed
};

} // namespace game
