#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterDevTools(engine::Types& types);

} // namespace game
