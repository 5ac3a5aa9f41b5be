#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterAvatars(engine::Types& types);

} // namespace game
