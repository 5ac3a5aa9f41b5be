#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterMatchmaking(engine::Types& types);

} // namespace game
