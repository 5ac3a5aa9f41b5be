#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterModuleShop(engine::Types& types);

} // namespace game
