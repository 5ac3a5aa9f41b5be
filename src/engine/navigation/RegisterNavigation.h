#pragma once

namespace engine {

class Types;

void RegisterNavigation(Types& types);

} // namespace engine
