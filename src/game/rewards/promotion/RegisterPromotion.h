#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterPromotion(engine::Types& types);

} // namespace game
