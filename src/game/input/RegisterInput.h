#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterInput(engine::Types& types);

} // namespace game
