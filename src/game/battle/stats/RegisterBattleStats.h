#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBattleStats(engine::Types& types);

} // namespace game
