#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterInterfaceSounds(engine::Types& types);

} // namespace game
