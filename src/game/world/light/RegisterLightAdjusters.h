#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterLightAdjusters(engine::Types& types);

} // namespace game
