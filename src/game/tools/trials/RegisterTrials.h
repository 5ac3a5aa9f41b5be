#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterTrials(engine::Types& types);

} // namespace game
