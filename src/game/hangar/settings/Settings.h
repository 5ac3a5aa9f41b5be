#pragma once
#include "engine/core/PerApp.h"
#include "engine/math/Vectors.h"

namespace game {

/// The player's settings. For now the one that the profile carries without owning it.
class Settings {
public:
    /// The tilt of the device that counts as neutral.
    static inline engine::PerApp<engine::Vector3> InitialAcceleration{engine::Vector3(0)};
};

} // namespace game
