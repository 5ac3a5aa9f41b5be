#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterEffects(engine::Types& types);

} // namespace game
