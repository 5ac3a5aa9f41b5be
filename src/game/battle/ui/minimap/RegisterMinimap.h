#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterMinimap(engine::Types& types);

} // namespace game
