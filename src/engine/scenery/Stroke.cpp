/*
 * Measures how far a place is from a line or a closed outline, and turns that into a cover that
 * fades across the border.
 */
#include "engine/scenery/Stroke.h"

#include "engine/math/Numbers.h"

namespace engine {

float Stroke::Cover(const Vector2& place, float noise) const {
    if (along.empty()) return 0;
    float nearest = INFINITY; // squared
    bool isInside = false;
    for (std::size_t i = 0; i < along.size(); ++i) {
        const Vector2 from = along[i] - place;
        const Vector2 to = along[i + 1 < along.size() ? i + 1 : isFilled ? 0 : i] - place;
        const Vector2 way = to - from;
        const Vector2 closest = Lerp(from, to, Ratio(-glm::dot(from, way), glm::dot(way, way)));
        nearest = std::min(nearest, glm::dot(closest, closest));
        // Each edge that crosses the ray towards +x flips the side. way.y can't be 0 here, as the
        // ends differ in sign.
        if ((from.y > 0) != (to.y > 0) && from.x - way.x * from.y / way.y > 0) isInside = !isInside;
    }
    const float distance = std::sqrt(nearest) * (isFilled && isInside ? -1.0f : 1.0f) + noise * rough;
    // With a radius of 2 and an edge of 1 the cover is 1 up to 2, 0.5 at 2.5 and 0 from 3.
    return 1 - glm::smoothstep(radius, radius + std::max(edge, 0.01f), distance);
}

std::pair<Vector2, Vector2> Stroke::Reach() const {
    Vector2 min(INFINITY);
    Vector2 max(-INFINITY);
    for (const Vector2& point : along) {
        min = glm::min(min, point);
        max = glm::max(max, point);
    }
    const float around = radius + edge + rough;
    return {min - around, max + around};
}

} // namespace engine
