#pragma once

namespace engine {
class Types;
} // namespace engine

namespace game {

void RegisterEditorTools(engine::Types& types);

} // namespace game
