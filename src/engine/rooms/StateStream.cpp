/*
 * Puts vectors and quaternions out as bare floats behind the kind byte that Write has sent, and
 * takes floating-point items back through wire_numbers once Read has matched that byte.
 */
#include "engine/rooms/StateStream.h"

#include "engine/value/WireNumbers.h"

namespace engine {

void StateStream::Put(const glm::vec3& item) {
    for (int i = 0; i < 3; ++i) out->Float(item[i]);
}

void StateStream::Put(const glm::quat& item) {
    // The order is x, y, z, w, although glm's constructor takes w first.
    for (const float part : {item.x, item.y, item.z, item.w}) out->Float(part);
}

void StateStream::Take(float& item) { item = wire_numbers::ReadFloat(in); }
void StateStream::Take(double& item) { item = wire_numbers::ReadDouble(in); }
void StateStream::Take(glm::vec3& item) { item = wire_numbers::ReadVector(in); }
void StateStream::Take(glm::quat& item) { item = wire_numbers::ReadQuaternion(in); }

} // namespace engine
