#pragma once
#include <memory>

#include "engine/core/PerApp.h"
#include "game/input/AutoWalkData.h"

namespace game {

class AimingKeepTargetData;

/// Holds the on/off states of a battle, from their first use to the end of the run.
class BattleDataRoot {
public:
    BattleDataRoot();
    ~BattleDataRoot();

    static BattleDataRoot& Instance() { return *instance; }
    static AutoWalkData& AutoWalk() { return Instance().autoWalk; }
    static AimingKeepTargetData& AimingKeepTarget() { return *Instance().aimingKeepTargetData; }
    /// Switches both off, so that no battle begins with what the last one left.
    static void Reset();

private:
    static engine::PerApp<BattleDataRoot> instance;

    AutoWalkData autoWalk;
    std::unique_ptr<AimingKeepTargetData> aimingKeepTargetData;
};

} // namespace game
