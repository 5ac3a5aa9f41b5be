#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterGroundVehicleParts(engine::Types& types);

} // namespace game
