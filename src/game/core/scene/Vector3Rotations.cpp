#include "game/core/scene/Vector3Rotations.h"

#include "engine/math/Scalars.h"
#include "engine/random/Random.h"

namespace game {

using namespace engine;

namespace {

/// A quarter turn to a random side. The ground part becomes zero when it lies along one axis.
Vector3 LasyRotateOnRightAngleInXzPlane(const Vector3& vector) {
    const float side = Random::Range(0, 2) == 1 ? 1.f : -1.f;
    return {-side * SignOrZero(vector.x) * std::abs(vector.z), vector.y,
            side * SignOrZero(vector.z) * std::abs(vector.x)};
}

} // namespace

Vector3 Vector3Rotations::LasyPotatrOnSharpAngleInXzPlane(const Vector3& origin, float minRotationInPartOfRightAngle,
                                                          float maxRotationInPartOfRightAngle) {
    const Vector3 turned = LasyRotateOnRightAngleInXzPlane(origin);
    const float share = Random::Range(minRotationInPartOfRightAngle, maxRotationInPartOfRightAngle);
    return Normalized(Lerp(origin, turned, share));
}

} // namespace game
