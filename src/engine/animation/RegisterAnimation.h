#pragma once

namespace engine {

class Types;

void RegisterAnimation(Types& types);

} // namespace engine
