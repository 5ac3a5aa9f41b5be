#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterMovingScenery(engine::Types& types);

} // namespace game
