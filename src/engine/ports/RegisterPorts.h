#pragma once

namespace engine {

class Types;

/// The outside services that live as an object of the scene.
void RegisterPorts(Types& types);

} // namespace engine
