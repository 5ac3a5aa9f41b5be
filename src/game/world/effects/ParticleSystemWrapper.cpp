/*
 * Records the particle systems below its object with their first colours, so that later calls can
 * change them as a group.
 */
#include "game/world/effects/ParticleSystemWrapper.h"

#include "engine/core/SceneObject.h"
#include "engine/render/ParticleSystem.h"

namespace game {

using namespace engine;

void ParticleSystemWrapper::OnCreated() {
    for (ParticleSystem* system : Object().GetAllBelow<ParticleSystem>())
        children.push_back({system, system->startColor});
}

void ParticleSystemWrapper::SetChildrenColor(const Color& color) {
    for (const ParticleSystemChild& child : children) {
        if (child.ParticleSystem) child.ParticleSystem->startColor = color;
    }
}

void ParticleSystemWrapper::SetChildrenAlpha(float value) {
    for (const ParticleSystemChild& child : children) {
        // Scaling the recorded alpha keeps repeated calls from adding up: 0.8 at first with a
        // value of 0.5 gives 0.4 each time.
        if (child.ParticleSystem) child.ParticleSystem->startColor.a = child.InitialColor.a * value;
    }
}

} // namespace game
