#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBodykitShops(engine::Types& types);

} // namespace game
