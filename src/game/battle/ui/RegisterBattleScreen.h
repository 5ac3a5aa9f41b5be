#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBattleScreen(engine::Types& types);

} // namespace game
