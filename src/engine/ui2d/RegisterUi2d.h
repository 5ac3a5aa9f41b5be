#pragma once

namespace engine {

class Types;

void RegisterUi2d(Types& types);

} // namespace engine
