#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterUiIndicators(engine::Types& types);

} // namespace game
