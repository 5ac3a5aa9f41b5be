#pragma once
#include "engine/core/Routine.h"

namespace engine {
class Component;
class SceneObject;
} // namespace engine

namespace game::ComponentExtensions {

/// Copies all that content may set onto the destination's component of exactly this class, which is added when there is
/// none. Null, with an error line, for a class that content can't make.
engine::Component* CopyComponent(engine::SceneObject& destination, const engine::Component& component);

/// Waits for a task, at most this many seconds of game time; then it fails.
engine::Routine RunAsyncInRoutine(engine::RoutineHandle task, int secondsToBrake);

} // namespace game::ComponentExtensions
