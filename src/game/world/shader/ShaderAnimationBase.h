#pragma once
#include "game/world/effects/PlayableEffectBase.h"

namespace game {

/// Base of the effects that animate a material.
class ShaderAnimationBase : public PlayableEffectBase {};

struct ShaderAnimationExtension {
    /// Each animation of a list of references once; missing ones are skipped.
    template <class Animations>
    static void PlayEffect(const Animations& animations) {
        for (const auto& animation : animations) {
            if (animation) animation->PlayEffect();
        }
    }
};

} // namespace game
