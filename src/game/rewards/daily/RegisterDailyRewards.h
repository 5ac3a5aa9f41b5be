#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterDailyRewards(engine::Types& types);

} // namespace game
