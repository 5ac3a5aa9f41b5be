/*
 * Rebuilds the points of a cloud, thins them out and keeps a preview of them. `CalculatePoints`
 * seeds the shared random stream, scatters over each source, runs the filters on the same `points`
 * list in a fixed order and hands the rest to the preview material. `ClearBuffer` empties only the
 * preview, so `SetBuffer` can show the kept points again.
 */
#include "game/world/scatter/PointCloud.h"

#include "engine/core/App.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/random/Random.h"
#include "game/core/collections/ListExtensionMethods.h"

namespace game {

using namespace engine;

namespace {

template <class Test>
void RemoveAfterFirst(std::vector<PointCloud::Point>& points, const Test& test) {
    // An empty list has no second element to start from, so it must be left alone.
    if (!points.empty()) points.erase(std::remove_if(points.begin() + 1, points.end(), test), points.end());
}

} // namespace

void PointCloud::CalculatePoints() {
    points.clear();
    Random::Seed(randomSeed);
    delClose = delExtra = 0;
    if (sources.empty()) return;

    recalculated = false;
    for (const Ref<SceneObject>& source : sources) {
        const MeshRenderer* renderer = source ? source->Get<MeshRenderer>() : nullptr;
        if (renderer && renderer->mesh) Scatter(*renderer);
    }
    allCount = int(points.size());
    // Without colliders `InColliders` is false for every point, and this call would empty the
    // cloud.
    if (!colliders.empty()) RemovePointsOutside();
    AvoidColliders();
    AvoidTags(avoidTags);
    RemoveClosePoints();
    // If 350 of 500 points are left, this is 150, whichever filter took them. With a `maxReplicas`
    // of 300, `delExtra` then becomes 50.
    delClose = allCount - int(points.size());
    RemoveExtraPoints();

    gizmoMtx.clear();
    for (const Point& point : points) gizmoMtx.push_back(Matrix(point.position, FromTo(UP, point.normal)));
    recalculated = true;
    SetBuffer();
}

void PointCloud::ClearPoints() {
    recalculated = false;
    points.clear();
    gizmoMtx.clear();
    ClearBuffer();
}

void PointCloud::SetBuffer() {
    pointsArray.clear();
    for (const Point& point : points) pointsArray.push_back({point.position, point.normal});
    BindPointBuffer(material, pointsArray);
}

void PointCloud::ClearBuffer() {
    pointsArray.clear();
    BindPointBuffer(material, pointsArray);
}

void PointCloud::RemovePointsOutside() {
    std::erase_if(points, [&](const Point& point) { return !InColliders(point.position); });
}

bool PointCloud::InColliders(const Vector3& point) const {
    return std::ranges::any_of(colliders, [&](const Ref<Collider>& collider) {
        const auto* mesh = dynamic_cast<const MeshCollider*>(collider.Get());
        return collider && (!mesh || mesh->IsConvex()) && IsInside(*collider, point);
    });
}

bool PointCloud::IsInside(const Collider& collider, const Vector3& point) {
    // A ray does not find the collider in which it starts.
    const Vector3 toMiddle = collider.Bounds().center - point;
    // For a box from -1 to 1, a ray from 3 hits a face before the middle, so the point is outside;
    // one from 0.5 finds nothing, so it is inside.
    return !collider.RayCast(point, Normalized(toMiddle), glm::length(toMiddle));
}

void PointCloud::AvoidColliders() {
    if (collidersMask.bits == 0) return;
    RemoveAfterFirst(points, [&](const Point& point) {
        return Physics::CheckSphere(point.position, avoidingRadius, collidersMask);
    });
}

std::optional<std::vector<SceneObject*>> PointCloud::CheckTags(std::string_view tags) const {
    if (tags.empty()) return std::nullopt;
    // The outer commas make only whole tags match: `rock` is found in `,tree,rock,` but `roc` is
    // not. A space after a comma counts as part of the tag.
    const std::string list = fmt::format(",{},", tags);
    std::vector<SceneObject*> tagged;
    for (SceneObject* root : HomeApp().Roots()) {
        root->ForTree([&](SceneObject& object) {
            if (!object.IsActive() || object.tag.empty()) return;
            if (list.find(fmt::format(",{},", object.tag)) != std::string::npos) tagged.push_back(&object);
        });
    }
    return tagged;
}

void PointCloud::AvoidTags(std::string_view tags) {
    const auto tagged = CheckTags(tags);
    if (!tagged) return;
    for (const SceneObject* object : *tagged) {
        RemoveAfterFirst(points, [&](const Point& point) {
            return glm::distance(point.position, object->Position()) < avoidTagsRadius;
        });
    }
}

// Walks from the last point to the front and removes the earlier ones nearer than `minSpace`, so
// the later of two close points stays.
void PointCloud::RemoveClosePoints() {
    if (minSpace <= 0) return;
    for (std::ptrdiff_t i = std::ssize(points) - 1; i > 1; --i) {
        const Vector3 kept = points[i].position;
        const auto isClose = [&](const Point& point) { return glm::distance(point.position, kept) < minSpace; };
        const auto own =
            points.erase(std::remove_if(points.begin() + 1, points.begin() + i, isClose), points.begin() + i);
        // Erasing moves the current point forward. If 2 points before index 6 go, it stands at 4,
        // and the walk goes on at 3.
        i = own - points.begin();
    }
}

void PointCloud::RemoveExtraPoints() {
    const int excess = int(points.size()) - std::max(maxReplicas, 0);
    if (excess < 0) return;
    // Without this the cut would fall on the points of the last sources. The first point moves
    // too, so here it can be lost.
    ListExtensionMethods::Shuffle(points);
    points.resize(points.size() - excess);
    delExtra = excess;
}

void PointCloud::DrawGizmos(Gizmos& gizmos, bool isSelected) {
    if (!IsDrawn(showGizmos, isSelected)) return;
    DrawPoints(gizmos, pointsArray);
    gizmos.color = {1, 0, 0, 0.3f};
    if (isSelected) gizmos.WireBox(bounds);
}

} // namespace game
