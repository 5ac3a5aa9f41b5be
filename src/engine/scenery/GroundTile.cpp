/*
 * Makes the coarse form by pointing the triangles at fewer vertices; the vertices themselves are
 * copied unchanged. The result is kept, so later changes to the tile don't reach it.
 */
#include "engine/scenery/GroundTile.h"

namespace engine {

std::shared_ptr<Mesh> GroundTile::Coarse() {
    if (coarse) return coarse;
    coarse = std::make_shared<Mesh>(*this);
    for (std::vector<std::uint32_t>& indices : coarse->submeshes) {
        const std::vector<std::uint32_t> all = std::exchange(indices, {});
        for (std::size_t i = 0; i + 2 < all.size(); i += 3) {
            const std::uint32_t a = Joined(all[i]);
            const std::uint32_t b = Joined(all[i + 1]);
            const std::uint32_t c = Joined(all[i + 2]);
            // Joining can make two corners one, which leaves a triangle without area.
            if (a != b && b != c && c != a) indices.insert(indices.end(), {a, b, c});
        }
    }
    return coarse;
}

std::uint32_t GroundTile::Joined(std::uint32_t vertex) const {
    const std::uint32_t x = vertex % row;
    const std::uint32_t z = vertex / row;
    const bool isOnRim = x == 0 || z == 0 || x + 1 == row || vertex + row >= vertices.size();
    const auto isEvenAlong = [&](std::uint32_t step) {
        const float between = (vertices[vertex - step].y + vertices[vertex + step].y) / 2;
        return std::abs(vertices[vertex].y - between) <= GRAIN;
    };
    // The rim is tested first, since its vertices lack some of the neighbours that the four
    // directions read.
    if (isOnRim || !std::ranges::all_of(std::array{1U, row - 1, row, row + 1}, isEvenAlong)) return vertex;
    // With rows of 5, vertex 6 (x 1, z 1) becomes 0 and vertex 7 (x 2, z 1) becomes 2.
    return vertex - x % 2 - z % 2 * row;
}

} // namespace engine
