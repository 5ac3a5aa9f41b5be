#pragma once

namespace engine {

float Clamp01(float value);
/// `t` is clamped to 0..1.
float Lerp(float from, float to, float t);
/// Where `value` lies between the ends, clamped to 0..1; 0 when the ends are equal.
float InverseLerp(float from, float to, float value);
/// Slow at both ends.
float SmoothStep(float from, float to, float t);
/// Arrives exactly and never goes beyond; a negative step leads away.
float MoveTowards(float from, float to, float step);
/// Follows `to` like a critically damped spring that takes about `time` seconds, without overshoot. The caller keeps
/// `velocity` from call to call.
float SmoothDamp(float from, float to, float& velocity, float time, float dt);

float Sign(float value);       ///< -1 or +1; +1 for 0
float SignOrZero(float value); ///< -1, 0 or +1

float Repeat(float value, float length);   ///< wrapped into [0, length); 0 when the length is not positive
float PingPong(float value, float length); ///< runs from 0 to the length and back

/// Equal but for rounding, relative to the larger one: only 0 is near 0.
bool Approximately(float a, float b);

} // namespace engine
