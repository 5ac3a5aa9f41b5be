#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterPages(engine::Types& types);

} // namespace game
