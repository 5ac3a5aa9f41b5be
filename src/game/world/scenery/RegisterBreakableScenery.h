#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBreakableScenery(engine::Types& types);

} // namespace game
