#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterWeather(engine::Types& types);

} // namespace game
