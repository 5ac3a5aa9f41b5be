#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBattleTutorial(engine::Types& types);

} // namespace game
