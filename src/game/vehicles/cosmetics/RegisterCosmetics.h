#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterCosmetics(engine::Types& types);

} // namespace game
