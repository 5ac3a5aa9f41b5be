#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterAnalytics(engine::Types& types);

} // namespace game
