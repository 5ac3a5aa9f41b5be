#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBattleChat(engine::Types& types);

} // namespace game
