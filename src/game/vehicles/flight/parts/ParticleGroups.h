#pragma once
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/math/Scalars.h"
#include "engine/render/ParticleSystem.h"

namespace game {

/// Particle systems that are switched and faded together.
namespace ParticleGroups {

using Group = std::vector<engine::Ref<engine::ParticleSystem>>;

inline constexpr float SPEED_EFFECT_ALPHA = 27.f / 255;

/// Empty without a parent.
inline Group Below(const engine::SceneObject* parent, bool inactiveToo) {
    if (!parent) return {};
    const auto found = parent->GetAllBelow<engine::ParticleSystem>(inactiveToo);
    return {found.begin(), found.end()};
}

inline void SetActive(const Group& effects, bool active) {
    for (const auto& effect : effects) {
        if (effect) effect->Object().SetActive(active);
    }
}

inline void SetEffectsAlpha(const Group& effects, float alpha) {
    for (const auto& effect : effects) {
        if (effect) effect->startColor.a = alpha;
    }
}

/// Streaks in the air: unseen at a `progress` of 0, faint at 1.
inline void ShowSpeed(const Group& streaks, float progress) {
    SetEffectsAlpha(streaks, engine::Lerp(0, SPEED_EFFECT_ALPHA, progress));
}

} // namespace ParticleGroups

} // namespace game
