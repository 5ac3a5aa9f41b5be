#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterOffers(engine::Types& types);

} // namespace game
