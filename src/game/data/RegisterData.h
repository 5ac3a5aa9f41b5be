#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterData(engine::Types& types);

} // namespace game
