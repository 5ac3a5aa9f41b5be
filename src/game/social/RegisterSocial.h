#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterSocial(engine::Types& types);

} // namespace game
