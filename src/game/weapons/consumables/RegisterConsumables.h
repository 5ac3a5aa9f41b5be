#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterConsumables(engine::Types& types);

} // namespace game
