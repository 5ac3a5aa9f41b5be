#pragma once
#include "engine/value/Enum.h"
#include "game/weapons/drones/StateMachine.h"

namespace game {

class IBattleTurret;

ENUM(BattleTurretStates, int, AppearingId = 1, SearchingId = 2, AttackId = 3, WaitingTargetId = 4, CloneRegularId = 5,
     OfflineId = 6)

/// The mind of a drone. On its owner's client it goes from appearing to searching, attacking and waiting for a lost
/// target; a copy only follows the target that is announced. Both end by falling.
class BattleTurretStatesController : public IStateMachineController<BattleTurretStates> {
public:
    /// In seconds. The turret must outlive it.
    BattleTurretStatesController(IBattleTurret& turret, std::unique_ptr<IStateMachine> stateMachine, float reloadTime,
                                 float targetSearchPeriod, float waitingTargetPeriod);

    void SetState(BattleTurretStates stateId) override { stateMachine->SetState(static_cast<int>(stateId)); }
    void UpdateState() override { stateMachine->Update(); }
    void SwitchOff() override { SetState(BattleTurretStates::OfflineId); }

private:
    std::unique_ptr<IStateMachine> stateMachine;
};

} // namespace game
