#pragma once
#include <span>
#include <vector>

#include "engine/math/Vectors.h"

namespace engine {
class Collider;
} // namespace engine

namespace game {

class VehicleController;

/// The vehicles to which these colliders belong, each once.
std::vector<VehicleController*> VehiclesOf(std::span<engine::Collider* const> colliders);
/// Those that have a collider within the radius, friends and the own one too.
std::vector<VehicleController*> VehiclesInBlast(const engine::Vector3& center, float radius);

} // namespace game
