/*
 * Builds the holder of the battle's switches here, where AimingKeepTargetData is complete as its
 * unique_ptr needs, and resets both switches.
 */
#include "game/input/BattleDataRoot.h"

#include "game/weapons/aiming/AimingKeepTargetData.h"

namespace game {

engine::PerApp<BattleDataRoot> BattleDataRoot::instance;

BattleDataRoot::BattleDataRoot() : aimingKeepTargetData(std::make_unique<AimingKeepTargetData>()) {}
BattleDataRoot::~BattleDataRoot() = default;

void BattleDataRoot::Reset() {
    AutoWalk().SetActiveState(false);
    AimingKeepTarget().SetActiveState(false);
}

} // namespace game
