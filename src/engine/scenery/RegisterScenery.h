#pragma once

namespace engine {

class Types;

void RegisterScenery(Types& types);

} // namespace engine
