#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterCore(engine::Types& types);

} // namespace game
