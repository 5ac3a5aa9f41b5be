#pragma once

namespace engine {

/// Smooth noise from 0 to 1, the same in every run: 0.5 at whole numbers, hills and dips about one unit wide between.
float PerlinNoise(float x, float y);

} // namespace engine
