#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterHitFeedback(engine::Types& types);

} // namespace game
