#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterUi(engine::Types& types);

} // namespace game
