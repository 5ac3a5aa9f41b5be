#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterFlight(engine::Types& types);

} // namespace game
