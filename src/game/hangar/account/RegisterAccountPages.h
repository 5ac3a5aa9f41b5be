#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterAccountPages(engine::Types& types);

} // namespace game
