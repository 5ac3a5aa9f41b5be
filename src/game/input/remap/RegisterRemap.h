#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterRemap(engine::Types& types);

} // namespace game
