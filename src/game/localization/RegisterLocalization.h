#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterLocalization(engine::Types& types);

} // namespace game
