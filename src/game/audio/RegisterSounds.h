#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterSounds(engine::Types& types);

} // namespace game
