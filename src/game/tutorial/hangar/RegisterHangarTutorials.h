#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterHangarTutorials(engine::Types& types);

} // namespace game
