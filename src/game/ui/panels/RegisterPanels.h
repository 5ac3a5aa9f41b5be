#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterPanels(engine::Types& types);

} // namespace game
