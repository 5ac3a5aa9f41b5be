#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterUiState(engine::Types& types);

} // namespace game
