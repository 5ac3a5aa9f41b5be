#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterHangar(engine::Types& types);

} // namespace game
