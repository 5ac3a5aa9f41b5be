#pragma once
#include "engine/core/Component.h"

namespace game {

/// A vehicle in a battle. For now what the server is told of the player's own.
class VehicleController : public engine::Component {
public:
    int Armor = 0;      ///< current health
    float Odometer = 0; ///< metres travelled in this battle
};

} // namespace game
