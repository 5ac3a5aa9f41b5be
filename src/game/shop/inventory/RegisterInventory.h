#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterInventory(engine::Types& types);

} // namespace game
