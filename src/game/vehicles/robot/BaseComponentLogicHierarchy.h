#pragma once
#include "engine/core/SceneObject.h"

namespace game {

/// The part of a robot that carries the camera. On its owner it leaves the robot and follows only its position, so that
/// the view does not turn with the legs.
class BaseComponentLogicHierarchy : public engine::Component {
public:
    virtual void GoToFreeRotation() = 0;
    virtual void GoToHardPointInHierarchy() = 0;
    virtual void Synchronisation() = 0;
};

} // namespace game
