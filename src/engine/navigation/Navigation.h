#pragma once
#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/math/Vectors.h"

namespace engine {

struct NavPath {
    enum class Status {
        Invalid, ///< no corners
        Partial, ///< ends at the nearest point that can be reached
        Complete,
    };

    Status status = Status::Invalid;
    std::vector<Vector3> corners; ///< from the start to the end, both on the ground
};

/// Ways on the ground of the current App's scene, round all obstacles as they are now.
struct Navigation {
    static constexpr std::uint32_t ALL_AREAS = ~0u;

    /// "Walkable" is 0; -1 when there is none.
    static int AreaIndex(std::string_view name);
    /// Both ends may lie the agent's reach above or below the ground, and beside it by three times its radius, at least
    /// 2 m: far enough to reach the middle of a vehicle's own obstacle.
    static NavPath FindPath(const Vector3& from, const Vector3& to, std::uint32_t areas = ALL_AREAS);
    static std::optional<Vector3> NearestPoint(const Vector3& point, float radius, std::uint32_t areas = ALL_AREAS);
};

} // namespace engine
