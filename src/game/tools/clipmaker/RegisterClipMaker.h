#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterClipMaker(engine::Types& types);

} // namespace game
