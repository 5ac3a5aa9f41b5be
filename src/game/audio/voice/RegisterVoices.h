#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterVoices(engine::Types& types);

} // namespace game
