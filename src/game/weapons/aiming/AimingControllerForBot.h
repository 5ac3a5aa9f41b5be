#pragma once
#include "game/weapons/aiming/AimingControllerBase.h"

namespace game {

/// Takes the nearest enemy that it can hit. Copies of other players' vehicles have one too, and are told their target.
class AimingControllerForBot : public AimingControllerBase {
public:
    using AimingControllerBase::AimingControllerBase;

protected:
    VehicleController* FindTarget() override;
};

} // namespace game
