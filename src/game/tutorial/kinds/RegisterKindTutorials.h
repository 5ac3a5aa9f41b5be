#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterKindTutorials(engine::Types& types);

} // namespace game
