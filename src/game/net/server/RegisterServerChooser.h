#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterServerChooser(engine::Types& types);

} // namespace game
