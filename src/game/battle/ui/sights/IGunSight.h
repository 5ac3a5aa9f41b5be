#pragma once
#include "engine/math/Vectors.h"

namespace game {

class IProgressBar;

/// The sight of the battle screen. Positions are points of the world.
class IGunSight {
public:
    virtual ~IGunSight() = default;

    /// Where the shot will land on an aimed enemy.
    virtual void ShowTargetGunSight(const engine::Vector3& position, float distance) = 0;
    virtual void HideTargetGunSight() = 0;
    /// Where the weapon points while nothing is aimed at.
    virtual void ShowStaticGunSight(const engine::Vector3& position) = 0;
    virtual void HideStaticGunSight() = 0;
    /// Shows a missile's lock; null for a sight without one.
    virtual IProgressBar* TargetLockedProgressBar() const = 0;
};

} // namespace game
