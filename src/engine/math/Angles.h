#pragma once

namespace engine {

// Angles in degrees that may lie outside 0..360; all of these go the shorter way round.

inline constexpr float DEGREES_PER_RADIAN = 57.2957795f;
inline constexpr float RADIANS_PER_DEGREE = 0.0174532925f;

float DeltaAngle(float from, float to); ///< in (-180, 180]
float LerpAngle(float from, float to, float t);
float MoveTowardsAngle(float from, float to, float step);

} // namespace engine
