#pragma once

namespace engine {

class Types;

/// All classes of the engine that content can name.
void RegisterEngine(Types& types);

} // namespace engine
