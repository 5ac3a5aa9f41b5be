#pragma once
#include "engine/core/Component.h"

namespace game {

class WeaponZGM;

/// What a robot's parts ask of its animations.
class BaseRobotAnimator : public engine::Component {
public:
    virtual void MoveForwardOn() = 0;
    virtual void MoveForwardOff() = 0;
    virtual void SetMoveSpeed(float newSpeed) = 0; ///< 1 is the walk clip's own
    virtual void StartFalling() = 0;
    virtual void EndFalling() = 0;
    virtual void WeaponUsing(const WeaponZGM& weapon) = 0;
    virtual void Death() = 0;
    virtual void ResetAllToDefault() = 0;
};

} // namespace game
