#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterCommunity(engine::Types& types);

} // namespace game
