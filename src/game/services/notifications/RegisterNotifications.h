#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterNotifications(engine::Types& types);

} // namespace game
