#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBoot(engine::Types& types);

} // namespace game
