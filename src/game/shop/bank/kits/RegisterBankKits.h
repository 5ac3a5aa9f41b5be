#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBankKits(engine::Types& types);

} // namespace game
