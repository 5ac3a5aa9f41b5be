#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterBillboards(engine::Types& types);

} // namespace game
