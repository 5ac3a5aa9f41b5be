#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterCamera(engine::Types& types);

} // namespace game
