/*
 * Adds the ground and obstacle classes to the caller's set of types.
 */
#include "engine/content/Describe.h"
#include "engine/navigation/NavGround.h"
#include "engine/navigation/NavObstacle.h"

namespace engine {

void RegisterNavigation(Types& types) { types.Add<NavGround, NavObstacle>(); }

} // namespace engine
