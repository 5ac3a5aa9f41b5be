#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterQuality(engine::Types& types);

} // namespace game
