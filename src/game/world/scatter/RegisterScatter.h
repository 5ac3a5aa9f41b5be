#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterScatter(engine::Types& types);

} // namespace game
