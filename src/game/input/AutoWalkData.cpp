#include "game/input/AutoWalkData.h"

#include "game/data/profile/ProfileInfo.h"

namespace game {

void AutoWalkData::ChangeState() {
    if (!ProfileInfo::IsBattleTutorial()) StateData::ChangeState();
}

} // namespace game
