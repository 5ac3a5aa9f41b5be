#pragma once

namespace engine {
class Types;
}

/// The test ground: a small scene that shows what the engine layer does.
namespace ground {

/// Its own components and all of the engine's that it uses.
void RegisterGround(engine::Types& types);

/// Makes it the scene of the current App, whose content folder is this tree's; false when it is not there.
bool Open();

} // namespace ground
