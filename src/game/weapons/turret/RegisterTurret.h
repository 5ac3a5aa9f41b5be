#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterTurret(engine::Types& types);

} // namespace game
