#pragma once
#include "engine/math/Vectors.h"

namespace game {

/// A wheel, as a `SkidmarksPoint` sees it.
class ISkidmarksHittable {
public:
    virtual ~ISkidmarksHittable() = default;

    virtual bool IsHitGround() const = 0;
    virtual bool TryGetGroundTouchHit(engine::Vector3& hitPoint, engine::Vector3& hitNormal) = 0;

    bool HasSkidmarksPoint = false; ///< one has claimed it
};

} // namespace game
