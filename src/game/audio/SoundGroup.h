#pragma once
#include "engine/value/Enum.h"

namespace game {

/// Sounds that share one volume factor.
ENUM(SoundGroup, int, None = 0, RobotSteps = 200, RobotFallingInMoving = 201, RobotFallingInPredeath = 202,
     ExplosionAfterDeath = 300, UsualObjectCrushes = 301)

} // namespace game
