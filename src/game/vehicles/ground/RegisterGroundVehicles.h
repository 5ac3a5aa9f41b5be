#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterGroundVehicles(engine::Types& types);

} // namespace game
