#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterMapSelection(engine::Types& types);

} // namespace game
