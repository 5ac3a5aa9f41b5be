#pragma once
#include <string_view>

namespace engine {

/// Tags that rules ask for; an object has one.
namespace Tags {
inline constexpr std::string_view MAIN_CAMERA = "MainCamera";
inline constexpr std::string_view FRIEND = "Friend";
inline constexpr std::string_view ENEMY = "Enemy";
inline constexpr std::string_view CRIT_ZONE = "CritZone"; ///< such an object lies in the layer of that name, too
inline constexpr std::string_view IGNORE_MATERIAL = "IgnoreMaterial";
inline constexpr std::string_view IGNORE_CAMERA_COLLISION = "IgnoreCameraCollision";
inline constexpr std::string_view OUT_OF_MAP_WARNING = "outOfMapWarningCol";
inline constexpr std::string_view OUT_OF_MAP = "outOfMapCol";
} // namespace Tags

} // namespace engine
