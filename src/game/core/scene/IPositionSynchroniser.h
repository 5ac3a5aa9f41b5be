#pragma once

namespace engine {
class SceneObject;
} // namespace engine

namespace game {

/// Moves its own object to where another one is.
class IPositionSynchroniser {
public:
    virtual ~IPositionSynchroniser() = default;
    virtual void Synchronise() = 0;
    virtual void SetTarget(engine::SceneObject* newTarget) = 0;
};

} // namespace game
