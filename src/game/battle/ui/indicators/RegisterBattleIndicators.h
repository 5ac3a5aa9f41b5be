#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBattleIndicators(engine::Types& types);

} // namespace game
