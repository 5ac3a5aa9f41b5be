#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterDeath(engine::Types& types);

} // namespace game
