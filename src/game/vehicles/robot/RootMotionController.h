#pragma once
#include "engine/core/Ref.h"

namespace engine {
class Animator;
} // namespace engine

namespace game {

/// Lets the walk clip carry a robot only on its owner's client, and only while its legs point the right way.
class RootMotionController {
public:
    explicit RootMotionController(engine::Animator* animatorForControl);

    /// Each frame.
    void UpdateValue();

    bool IsMine = false;
    bool NeedMove = false;

private:
    engine::Ref<engine::Animator> animatorForControl;
};

class IHaveRootMotionController {
public:
    virtual ~IHaveRootMotionController() = default;
    /// None until the spawn has ended.
    virtual RootMotionController* GetRootMotionController() = 0;
};

} // namespace game
