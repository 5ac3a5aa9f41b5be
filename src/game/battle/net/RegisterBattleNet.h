#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBattleNet(engine::Types& types);

} // namespace game
