/*
 * Hands the ground to the app's NavWorld as it is enabled and takes it back as it is disabled; the
 * measuring waits for the start.
 */
#include "engine/navigation/NavGround.h"

#include "engine/core/App.h"
#include "engine/navigation/NavWorld.h"

namespace engine {

void NavGround::OnEnabled() { HomeApp().Use<NavWorld>().SetGround(this); }
void NavGround::OnStarted() { HomeApp().Use<NavWorld>().Measure(); }
void NavGround::OnDisabled() { HomeApp().Use<NavWorld>().RemoveGround(*this); }

} // namespace engine
