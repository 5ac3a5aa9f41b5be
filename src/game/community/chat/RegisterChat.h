#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterChat(engine::Types& types);

} // namespace game
