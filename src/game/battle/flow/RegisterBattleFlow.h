#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBattleFlow(engine::Types& types);

} // namespace game
