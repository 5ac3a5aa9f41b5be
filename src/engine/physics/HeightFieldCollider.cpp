/*
 * Turns a grid of heights into a Bullet terrain shape for ground that stands still. SetHeights()
 * stores cleaned values and reports the change; MakeShape() copies them into a Ground, which keeps
 * the copy alive beside the shape that reads it. The offset returned with the shape makes up for
 * Bullet centring the field, while this collider counts from a corner.
 */
#include "engine/physics/HeightFieldCollider.h"

#include <BulletCollision/CollisionShapes/btHeightfieldTerrainShape.h>
#include <btBulletCollisionCommon.h>

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/world/BulletMath.h"

namespace engine {

namespace {

/// The library's shape with the numbers that it reads in place.
struct Ground {
    Ground(std::vector<float> values, int columns, int rows, float lowest, float highest)
        : heights(std::move(values)), shape(columns, rows, heights.data(), lowest, highest, 1, false) {
        shape.setMargin(0);
    }

    std::vector<float> heights;
    btHeightfieldTerrainShape shape;
};

} // namespace

void HeightFieldCollider::SetHeights(std::vector<float> values, int columnCount) {
    heights = std::move(values);
    // NaN or infinity would spoil the lowest and highest height, so they become 0.
    for (float& height : heights) height = std::isfinite(height) ? height : 0;
    columns = columnCount;
    if (IsRunning()) Changed();
}

Collider::Shape HeightFieldCollider::MakeShape(const Vector3& scale, bool isOnBody) const {
    // An incomplete last row is cut off: 11 heights in 4 columns give 2 rows.
    const int rows = columns > 0 ? static_cast<int>(heights.size()) / columns : 0;
    if (columns < 2 || rows < 2) return {};
    if (isOnBody) {
        if (!std::exchange(hasWarned, true)) Log::Warning("the height field of '{}' can't be on a body", Object().name);
        return {};
    }
    const auto [lowest, highest] = std::minmax_element(heights.begin(), heights.end());
    const auto ground = std::make_shared<Ground>(heights, columns, rows, *lowest, *highest);
    const Vector3 size = glm::abs(scale) * Vector3(spacing, 1, spacing);
    ground->shape.setLocalScaling(ToBullet(size));
    ground->shape.buildAccelerator(4);
    // The library puts the middle of the whole box at the origin.
    const Vector3 middle(0.5f * static_cast<float>(columns - 1), 0.5f * (*lowest + *highest),
                         0.5f * static_cast<float>(rows - 1));
    // With 5 columns, 3 rows, spacing 2, scale 1 and heights from 0 to 6, `middle` is (2, 3, 1)
    // and the offset (4, 3, 2).
    return {std::shared_ptr<btCollisionShape>(ground, &ground->shape), middle * size};
}

} // namespace engine
