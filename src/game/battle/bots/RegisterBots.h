#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBots(engine::Types& types);

} // namespace game
