/*
 * Keeps the obstacle known to the app's NavWorld from the time it is enabled until it is disabled.
 */
#include "engine/navigation/NavObstacle.h"

#include "engine/core/App.h"
#include "engine/navigation/NavWorld.h"

namespace engine {

void NavObstacle::OnEnabled() { HomeApp().Use<NavWorld>().Add(*this); }
void NavObstacle::OnDisabled() { HomeApp().Use<NavWorld>().Remove(*this); }

} // namespace engine
