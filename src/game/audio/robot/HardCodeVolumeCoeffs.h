#pragma once

namespace game {

/// Factors on the sound volume for a robot's sounds.
struct HardCodeVolumeCoeffs {
    static constexpr float FALL_VOLUME_COEFF = 1.5f;
    static constexpr float PREDEATH_VOLUME_COEFF = 1.7f;
    static constexpr float COLLISION_VOLUME_COEFF = 1.3f;
    static constexpr float EXPLOSION_VOLUME_COEFF = 0.5f;
};

} // namespace game
