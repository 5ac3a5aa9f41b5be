#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterSights(engine::Types& types);

} // namespace game
