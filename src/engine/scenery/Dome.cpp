/*
 * Builds a grid of 4 rings by 32 sides on a sphere of radius 100, from the lower rim to the upper,
 * with normals that point back to the middle.
 */
#include "engine/scenery/Dome.h"

#include "engine/math/Numbers.h"

namespace engine {

void Dome::Build() {
    constexpr std::uint32_t SIDES = 32;
    constexpr std::uint32_t RINGS = 4;
    constexpr float RADIUS = 100;
    constexpr float MARGIN = 0.02f; // of the picture, whose lower edge would else show along the upper rim
    if (!std::exchange(isWaiting, false)) return;
    submeshes.resize(1);
    for (std::uint32_t ring = 0; ring <= RINGS; ++ring) {
        // One vertex more than there are sides: the last lies where the first does but ends the
        // picture instead of starting it.
        for (std::uint32_t side = 0; side <= SIDES; ++side) {
            const Vector2 part(Ratio(side, SIDES), Ratio(ring, RINGS));
            const Vector3 way = FromEuler(-glm::mix(elevation.x, elevation.y, part.y), 360 * part.x, 0) * FORWARD;
            const auto own = static_cast<std::uint32_t>(vertices.size());
            vertices.push_back(way * RADIUS);
            normals.push_back(-way);
            uvs[0].emplace_back(part.x * float(repeats), glm::mix(MARGIN, 1 - MARGIN, part.y), 0, 0);
            if (ring == RINGS || side == SIDES) continue;
            // Rows hold 33 vertices, so vertex 0 gives the triangles 0, 33, 34 and 0, 34, 1.
            const std::uint32_t above = own + SIDES + 1;
            submeshes[0].insert(submeshes[0].end(), {own, above, above + 1, own, above + 1, own + 1});
        }
    }
    RecalculateTangents();
    RecalculateBounds();
}

} // namespace engine
