#pragma once
#include <boost/describe/class.hpp>
#include <optional>
#include <vector>

#include "engine/math/Colors.h"
#include "engine/math/Vectors.h"

namespace engine {

/// A line drawn over a terrain with a round brush: it cuts a lane, raises a hill, paints a road.
struct Stroke {
    std::vector<Vector2> along; ///< x and z; one point makes a disc
    float radius = 0;           ///< of full strength
    float edge = 1;             ///< metres beyond that in which it fades
    float rough = 0;            ///< metres by which its border wanders
    bool isFilled = false;      ///< the line is closed, and all inside counts
    std::optional<float> height;
    std::optional<Color> color; ///< its alpha says how much it covers
    bool isClear = false;       ///< nothing is strewn here, and a height is quite level

    /// From 0 to 1. `noise`, from -1 to 1, moves the border.
    float Cover(const Vector2& place, float noise = 0) const;
    /// Lowest and highest x and z that it can reach.
    std::pair<Vector2, Vector2> Reach() const;

    BOOST_DESCRIBE_CLASS(Stroke, (), (along, radius, edge, rough, isFilled, height, color, isClear), (), ())
};

} // namespace engine
