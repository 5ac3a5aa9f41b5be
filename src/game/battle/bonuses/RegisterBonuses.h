#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBonuses(engine::Types& types);

} // namespace game
