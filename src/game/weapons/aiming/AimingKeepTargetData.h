#pragma once
#include "engine/core/SceneObject.h"
#include "engine/math/Vectors.h"
#include "game/input/StateData.h"

namespace game {

class VehicleController;

/// The mode in which the player's aim stays on one enemy as long as that one is on the screen.
class AimingKeepTargetData : public StateData {
public:
    static constexpr float KEEP_TARGET_LOYALTY = 0.35f; ///< seconds that the enemy may be off the screen

    EventId StateChangedEventId() const override { return EventId::AimingKeepTargetStateChanged; }
    /// Switches on only when there is an enemy to keep.
    void ChangeState() override;
    void RefreshLoyalty();
    void TargetMissed();

    // Where the last hit was aimed: this object's position plus the shift.
    engine::Ref<engine::SceneObject> LastSuccessfulAimingPoint;
    engine::Vector3 LastSuccessfulAimingPointShift{0};
    engine::Ref<VehicleController> MostPriorityVehicleInAimingZone;
    engine::Ref<VehicleController> LastSuccessfulAimingVehicle;
    engine::Ref<VehicleController> CurrentKeepTarget;

protected:
    void OnOnState() override;
    void OnOffState() override { CurrentKeepTarget = nullptr; }

private:
    double lastLoyalTargetTime = 0;
};

} // namespace game
