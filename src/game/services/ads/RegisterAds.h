#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterAds(engine::Types& types);

} // namespace game
