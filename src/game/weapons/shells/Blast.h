#pragma once
#include <vector>

#include "engine/math/Vectors.h"

namespace game {

class VehicleController;

/// The vehicles that have a collider within the radius, each once, friends and the own one too.
std::vector<VehicleController*> VehiclesInBlast(const engine::Vector3& center, float radius);

} // namespace game
