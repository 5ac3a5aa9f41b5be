#pragma once
#include "engine/core/Component.h"

namespace game {

/// Base of the visual effects that are started by a call.
class PlayableEffectBase : public engine::Component {
public:
    virtual void PlayEffect() = 0;
    virtual bool IsInProgress() const { return true; }
};

} // namespace game
