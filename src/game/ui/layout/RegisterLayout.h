#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterLayout(engine::Types& types);

} // namespace game
