#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterActionBoxes(engine::Types& types);

} // namespace game
