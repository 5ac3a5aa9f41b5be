#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterPrices(engine::Types& types);

} // namespace game
