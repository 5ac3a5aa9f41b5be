#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterSettings(engine::Types& types);

} // namespace game
