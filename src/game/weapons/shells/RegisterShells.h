#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterShells(engine::Types& types);

} // namespace game
