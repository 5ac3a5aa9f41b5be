#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBattleButtons(engine::Types& types);

} // namespace game
