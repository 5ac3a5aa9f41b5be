#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterVehicleSounds(engine::Types& types);

} // namespace game
