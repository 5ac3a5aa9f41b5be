#include "engine/rooms/StateStream.h"

namespace engine {

void StateStream::Put(const glm::vec3& item) {
    for (int i = 0; i < 3; ++i) out->Float(item[i]);
}

void StateStream::Put(const glm::quat& item) {
    for (const float part : {item.x, item.y, item.z, item.w}) out->Float(part);
}

// A number that is none would spread through whatever it moves.
void StateStream::Take(float& item) {
    item = in.Float();
    if (!std::isfinite(item)) in.Fail();
}

void StateStream::Take(double& item) {
    item = in.Double();
    if (!std::isfinite(item)) in.Fail();
}

void StateStream::Take(glm::vec3& item) {
    for (int i = 0; i < 3; ++i) Take(item[i]);
}

void StateStream::Take(glm::quat& item) {
    for (float* part : {&item.x, &item.y, &item.z, &item.w}) Take(*part);
}

} // namespace engine
