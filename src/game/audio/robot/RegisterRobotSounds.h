#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterRobotSounds(engine::Types& types);

} // namespace game
