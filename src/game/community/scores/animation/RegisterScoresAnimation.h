#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterScoresAnimation(engine::Types& types);

} // namespace game
