#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterTweens(engine::Types& types);

} // namespace game
