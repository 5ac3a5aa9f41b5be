#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterRewards(engine::Types& types);

} // namespace game
