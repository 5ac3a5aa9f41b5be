#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterRobotDetails(engine::Types& types);

} // namespace game
