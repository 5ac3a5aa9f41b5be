/*
 * Builds light probes by casting rays down from a grid of points. `genprobe` visits the grid,
 * `AddProbes` turns each point into probes or none, and `IsInsideGeometry` then sorts out those
 * within solids before the list goes to the `LightProbeGroup`. `DrawGizmos` reads that group, so
 * it shows the last finished run.
 */
#include "game/tools/editor/RCLPG.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/LightProbeGroup.h"

namespace game {

using namespace engine;

void RCLPG::OnFrame() {
    if (Auto) genprobe();
}

void RCLPG::genprobe() {
    if (ProbeVolume.extents == Vector3(0)) ProbeVolume.extents = Vector3(10);
    std::vector<Vector3> probes;
    // The default of 5 makes 6 * 6 * 6 = 216 calls, each with at most one ray, and `Auto` repeats
    // them in every frame.
    for (int layer = 0; layer <= Floor(Subdivisions.y); ++layer) {
        for (int column = 0; column <= Floor(Subdivisions.x); ++column) {
            for (int row = 0; row <= Floor(Subdivisions.z); ++row) AddProbes(layer, column, row, probes);
        }
    }
    std::erase_if(probes, [this](const Vector3& probe) { return IsInsideGeometry(probe); });
    // The list is replaced as a whole, so repeated runs do not pile up probes.
    Object().GetOrAdd<LightProbeGroup>().probePositions = std::move(probes);
}

void RCLPG::AddProbes(int layer, int column, int row, std::vector<Vector3>& probes) const {
    constexpr float ABOVE_GROUND = 0.5f;
    const Vector3& size = ProbeVolume.extents;
    const Vector3& center = ProbeVolume.center;
    const Vector3 widening = layer >= 2 ? steps * static_cast<float>(layer) : Vector3(0);
    const Vector3 wide = size + widening;
    const Vector3 cell(Ratio(wide.x, Subdivisions.x), Ratio(wide.y, Subdivisions.y), Ratio(wide.z, Subdivisions.z));
    const Vector3 base = TopRaycastAlways ? center : center - Vector3(widening.x, 0, widening.z) / 2.0f;
    const Vector3 origin = base - size / 2.0f +
                           Vector3(static_cast<float>(column) * cell.x, TopRaycastAlways ? size.y : size.y - cell.y,
                                   static_cast<float>(row) * cell.z);
    // A widened layer overhangs the box. With size 10, `Subdivisions` 5 and `steps` 5, layer 2 has
    // its unshifted-flag columns at -10, -6, -2, 2, 6 and 10 from the middle, and only -2 and 2
    // stay.
    if (std::abs(origin.x - center.x) > size.x / 2 || std::abs(origin.z - center.z) > size.z / 2) return;

    const float range = layer >= 2 ? size.y - static_cast<float>(layer) * cell.y : 2 * size.y;
    const auto hit = Physics::RayCast(origin, -UP, range);
    if (!hit) {
        // In that example layer 2 has a range of 10 - 8 = 2 and a height of 3, while layers 0 and
        // 1 get 10 - 20 - 5 = -15, which a box centred at height 0 rejects.
        const float height = size.y - range - size.y / 2;
        if (std::abs(height - center.y) <= size.y / 2) probes.emplace_back(origin.x, height, origin.z);
    } else if (layer == 1) {
        for (const std::string& tag : tag_ground_accounting_object) {
            if (tag == hit->collider->Object().tag)
                probes.emplace_back(origin.x, hit->point.y + ABOVE_GROUND, origin.z);
        }
    }
}

/// A line up from the inside and back down crosses surfaces an odd number of times.
bool RCLPG::IsInsideGeometry(const Vector3& probe) const {
    constexpr float HEIGHT = 1000;
    const Vector3 place = probe + Object().Position();
    const std::size_t hits =
        Physics::RayCastAll(place, UP, HEIGHT).size() + Physics::RayCastAll(place + UP * HEIGHT, -UP, HEIGHT).size();
    return hits % 2 == 1;
}

void RCLPG::DrawGizmos(Gizmos& gizmos, bool /*isSelected*/) {
    gizmos.color = Colors::RED;
    gizmos.WireBox({ProbeVolume.center, ProbeVolume.extents / 2.0f});
    const auto* group = Object().Get<LightProbeGroup>();
    if (!group) return;
    gizmos.color = Colors::YELLOW;
    for (const Vector3& probe : group->probePositions) gizmos.Sphere(Object().PointToWorld(probe), 0.25f);
}

} // namespace game
