#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterRobot(engine::Types& types);

} // namespace game
