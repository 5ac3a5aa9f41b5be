#pragma once
#include "engine/math/Rotations.h"

class btVector3;
class btQuaternion;

namespace engine {

// Conversions for the .cpp files of this folder. They are templates so that this header needs none of the library's.

template <class To = btVector3>
To ToBullet(const Vector3& v) {
    return To(v.x, v.y, v.z);
}
template <class To = btQuaternion>
To ToBullet(const Quaternion& q) {
    return To(q.x, q.y, q.z, q.w);
}
template <class From>
Vector3 ToVector(const From& v) {
    return {v.x(), v.y(), v.z()};
}
template <class From>
Quaternion ToQuaternion(const From& q) {
    return {q.w(), q.x(), q.y(), q.z()};
}

/// Unturned, at that place.
inline btTransform At(const Vector3& position) { return btTransform(btMatrix3x3::getIdentity(), ToBullet(position)); }

} // namespace engine
