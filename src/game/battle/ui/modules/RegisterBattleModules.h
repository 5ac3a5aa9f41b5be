#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBattleModules(engine::Types& types);

} // namespace game
