#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterSuperWeapons(engine::Types& types);

} // namespace game
