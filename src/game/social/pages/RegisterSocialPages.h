#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterSocialPages(engine::Types& types);

} // namespace game
