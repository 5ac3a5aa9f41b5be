#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterAiming(engine::Types& types);

} // namespace game
