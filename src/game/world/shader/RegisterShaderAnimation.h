#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterShaderAnimation(engine::Types& types);

} // namespace game
