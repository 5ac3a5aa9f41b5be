#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterVehicleShop(engine::Types& types);

} // namespace game
