#pragma once
#include "engine/math/Curve.h"
#include "engine/math/Vectors.h"

namespace game {

/// An arc: the straight line between two points, lifted by a height profile.
class GrenadeCurve {
public:
    /// The profile must outlive it. Where the profile is 1, the arc is lifted by this share of its length.
    GrenadeCurve(const engine::Vector3& startPosition, const engine::Vector3& targetPos,
                 const engine::Curve& trajectoryCurve, float trajectoryYCurveHeightPercent)
        : startPosition(startPosition), directXz(targetPos - startPosition), trajectoryCurve(&trajectoryCurve) {
        SetTrajectoryYCurveHeightPercent(trajectoryYCurveHeightPercent);
    }

    /// 0 is the start, 1 the target.
    engine::Vector3 CalculatePos(float param) const {
        return startPosition + directXz * param + engine::UP * (curveYMaxHeight * (*trajectoryCurve)(param));
    }
    void SetTrajectoryYCurveHeightPercent(float percent) { curveYMaxHeight = glm::length(directXz) * percent; }

private:
    engine::Vector3 startPosition;
    engine::Vector3 directXz; ///< from start to target, the height included
    const engine::Curve* trajectoryCurve;
    float curveYMaxHeight = 0;
};

} // namespace game
