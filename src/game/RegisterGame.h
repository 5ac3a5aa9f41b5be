#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

/// All classes of the engine and the game that content can name.
void RegisterGame(engine::Types& types);

} // namespace game
