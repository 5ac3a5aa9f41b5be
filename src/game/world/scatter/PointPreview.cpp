/*
 * Passes points to a preview material as one flat list of floats, and draws them as gizmo lines.
 */
#include "game/world/scatter/PointPreview.h"

namespace game {

using namespace engine;

void BindPointBuffer(const Asset<Material>& material, const std::vector<PointInst>& records) {
    if (!material) return;
    std::vector<float> numbers;
    for (const auto& [position, normal] : records) {
        // Two records give 12 numbers, and the second starts at index 6.
        numbers.insert(numbers.end(), {position.x, position.y, position.z, normal.x, normal.y, normal.z});
    }
    material->SetFloats("pointBuffer", std::move(numbers));
}

void DrawPoints(Gizmos& gizmos, const std::vector<PointInst>& records) {
    for (const auto& [position, normal] : records) gizmos.Line(position, position + normal);
}

} // namespace game
