#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterConsumablesShop(engine::Types& types);

} // namespace game
