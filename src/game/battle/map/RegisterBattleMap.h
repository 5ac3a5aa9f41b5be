#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBattleMap(engine::Types& types);

} // namespace game
