#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterGuns(engine::Types& types);

} // namespace game
