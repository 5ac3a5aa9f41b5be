#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBank(engine::Types& types);

} // namespace game
