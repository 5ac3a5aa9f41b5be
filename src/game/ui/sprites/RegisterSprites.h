#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterSprites(engine::Types& types);

} // namespace game
