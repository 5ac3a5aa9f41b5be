#pragma once
#include "game/battle/camera/siblings/GroundCameraZR.h"

namespace game {

/// Stays close behind the turret of a slow tank, after which the wheeled tank's camera would trail too far to aim by.
class TankCamera : public GroundCameraZR {
public:
    BOOST_DESCRIBE_CLASS(TankCamera, (GroundCameraZR), (), (), ())

protected:
    void NormalMove() override;
};

} // namespace game
