/*
 * Keeps the lights that are enabled in the list of `Rendering`. The list holds plain pointers, so
 * a light has to leave it when disabled.
 */
#include "engine/render/Light.h"

#include "engine/render/Rendering.h"

namespace engine {

void Light::OnEnabled() { HomeApp().Use<Rendering>().lights.push_back(this); }
void Light::OnDisabled() { std::erase(HomeApp().Use<Rendering>().lights, this); }

} // namespace engine
