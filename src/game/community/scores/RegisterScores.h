#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterScores(engine::Types& types);

} // namespace game
