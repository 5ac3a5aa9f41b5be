// A robot that walks on without a key. The same key or button stops it, and so does the robot's end
// (VehicleController.Death.cpp) or a lost connection (VehicleController.Events.cpp); steering turns it.
#include "game/input/AutoWalkData.h"

#include "game/data/profile/ProfileInfo.h"

namespace game {

bool AutoWalkData::KeepsDirection(float x, float y) const {
    constexpr float RELEASED = 0.05f;
    return IsActive() && std::abs(x) <= RELEASED && std::abs(y) <= RELEASED;
}

void AutoWalkData::ChangeState() {
    if (!ProfileInfo::IsBattleTutorial()) StateData::ChangeState();
}

} // namespace game
