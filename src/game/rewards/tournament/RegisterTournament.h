#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterTournament(engine::Types& types);

} // namespace game
