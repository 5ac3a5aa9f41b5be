#pragma once

namespace engine {

class Types;

void RegisterRender(Types& types);

} // namespace engine
