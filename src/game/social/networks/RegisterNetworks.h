#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterNetworks(engine::Types& types);

} // namespace game
