#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterNet(engine::Types& types);

} // namespace game
