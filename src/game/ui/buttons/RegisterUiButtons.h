#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterUiButtons(engine::Types& types);

} // namespace game
