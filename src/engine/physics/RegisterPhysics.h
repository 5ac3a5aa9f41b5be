#pragma once

namespace engine {

class Types;

void RegisterPhysics(Types& types);

} // namespace engine
