#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterPurchaseTutorials(engine::Types& types);

} // namespace game
