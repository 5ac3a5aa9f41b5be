#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterVk(engine::Types& types);

} // namespace game
