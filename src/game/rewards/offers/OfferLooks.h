#pragma once

#include <string>

#include "game/rewards/OfferKeyName.h"

namespace game {

/// What the key name of a special market offer chooses.
struct OfferLooks {
    static constexpr int OFFERED_VEHICLE_ID = 21; ///< of the robot offers

    static std::string Header(const std::string& keyName);
    static std::string Picture(const std::string& keyName); ///< empty for an unknown one
    static bool IsRobotOffer(const std::string& keyName) {
        return keyName == OfferKeyName::ROBOT_21 || keyName == OfferKeyName::ROBOT_21_GREAT;
    }
};

} // namespace game
