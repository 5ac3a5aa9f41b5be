#pragma once

namespace engine {

/// What ground can be walked on: the same for bodies that walk, for those that stand, and for the search of ways.
namespace Walking {

inline constexpr float STEEPEST_SLOPE = 35; ///< degrees
inline constexpr float HIGHEST_STEP = 0.6f; ///< metres

} // namespace Walking

} // namespace engine
