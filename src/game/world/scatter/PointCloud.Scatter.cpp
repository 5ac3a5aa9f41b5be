/*
 * Turns the meshes of a cloud's sources into points in the world, in one of four ways that
 * `Scatter` picks by `scatterType`. Each way appends to the shared `points` and drops what falls
 * outside `bounds`, so the caller clears the list first and thins it out later. Only the surface
 * way reads the density map and the slope limit and fills in the uv; the others leave it at zero.
 * Random numbers come from the shared stream, so the order of loops, draws and tests decides the
 * result.
 */
#include "game/world/scatter/PointCloud.h"

#include "engine/core/App.h"
#include "engine/physics/MeshCollider.h"
#include "engine/random/Random.h"

namespace game {

using namespace engine;

namespace {

using CornerIndices = std::array<std::uint32_t, 3>;

/// Of all submeshes, in order.
std::vector<CornerIndices> TrianglesOf(const Mesh& mesh) {
    std::vector<CornerIndices> all;
    for (const auto& indices : mesh.submeshes) {
        for (std::size_t i = 0; i + 2 < indices.size(); i += 3)
            all.push_back({indices[i], indices[i + 1], indices[i + 2]});
    }
    return all;
}

// `at` throws when the list is shorter than the corners need, as for a mesh without normals.
template <class T>
T Weighted(const std::vector<T>& values, const CornerIndices& corners, const Vector3& weights) {
    return values.at(corners[0]) * weights.x + values.at(corners[1]) * weights.y + values.at(corners[2]) * weights.z;
}

bool HasColors(const Mesh& mesh) { return mesh.colors.size() == mesh.vertices.size(); }

/// The first of those that are about equally wide.
int WidestCorner(const PointCloud::Triangle& corners) {
    // Rounding could otherwise pick any of several equal corners. With angles of 60.000, 60.004
    // and 59.996 the limit is 59.994, so corner 0 wins although corner 1 is the largest.
    constexpr float TOLERANCE = 0.01f; // degrees
    std::array<float, 3> angles{};
    for (int i = 0; i < 3; ++i) angles[i] = Angle(corners[(i + 1) % 3] - corners[i], corners[(i + 2) % 3] - corners[i]);
    const float limit = std::ranges::max(angles) - TOLERANCE;
    return angles[0] >= limit ? 0 : angles[1] >= limit ? 1 : 2;
}

} // namespace

void PointCloud::Scatter(const MeshRenderer& source) {
    source.mesh->Build();
    switch (scatterType) {
        case ScatterType::Vertices: return VertexScatter(*source.mesh, source.Object());
        case ScatterType::Tris: return PolyScatter(*source.mesh, source.Object());
        case ScatterType::Array: return ArrayScatter(source, offsetRandom);
        case ScatterType::Surface: return SurfaceScatter(*source.mesh, source.Object());
    }
}

void PointCloud::VertexScatter(const Mesh& mesh, const Transform& transform) {
    for (std::size_t i = 0; i < mesh.vertices.size(); ++i) {
        Point point{transform.PointToWorld(mesh.vertices[i])};
        if (!ToolsHelper::InBounds(point.position, bounds)) continue;
        point.normal = transform.DirectionToWorld(mesh.normals.at(i));
        if (HasColors(mesh)) point.color = mesh.colors[i];
        points.push_back(point);
    }
}

void PointCloud::PolyScatter(const Mesh& mesh, const Transform& transform) {
    const Vector3 mean(1.0f / 3);
    for (const CornerIndices& corners : TrianglesOf(mesh)) {
        Point point{transform.PointToWorld(Weighted(mesh.vertices, corners, mean))};
        if (!ToolsHelper::InBounds(point.position, bounds)) continue;
        point.normal = transform.DirectionToWorld(Weighted(mesh.normals, corners, mean));
        if (HasColors(mesh)) point.color = Weighted(mesh.colors, corners, mean);
        points.push_back(point);
    }
}

// Casts rays from the top of the bounds down onto a temporary copy of the source, with at most one
// point for each. An `averageSpacing` of 10 gives a step of 5, so bounds 100 wide take 20 cells; a
// `jitterShare` of 1 then moves a ray up to 5 from the middle of its cell, even past the edge.
void PointCloud::ArrayScatter(const MeshRenderer& source, float jitterShare) {
    if (averageSpacing <= 0) return;
    SceneObject& target = HomeApp().Create("Scatter target");
    target.SetPosition(source.Object().Position());
    target.SetRotation(source.Object().Rotation());
    target.SetLocalScale(source.Object().LocalScale());
    auto& collider = target.Add<MeshCollider>();
    collider.SetMesh(source.mesh);

    const std::vector<CornerIndices> triangles = TrianglesOf(*source.mesh);
    const float step = averageSpacing * 0.5f;
    const float jitter = step * jitterShare;
    const auto along = [&](float min, int cell) {
        return min + step * float(cell) + step / 2 + Random::Range(-jitter, jitter);
    };
    for (int i = 0; i < Truncate(bounds.Size().x / step); ++i) {
        for (int j = 0; j < Truncate(bounds.Size().z / step); ++j) {
            // Both draws come before the ray, so a miss uses as many random numbers as a hit and
            // the later cells do not shift.
            const float x = along(bounds.Min().x, i);
            const float z = along(bounds.Min().z, j);
            const auto hit = collider.RayCast({x, bounds.Max().y, z}, -UP, bounds.Size().y);
            if (!hit || !ToolsHelper::InBounds(hit->point, bounds)) continue;
            Point point{hit->point, hit->normal};
            // The triangle number of the hit is an index into `TrianglesOf`, so both must count
            // through the submeshes in the same order.
            if (HasColors(*source.mesh))
                point.color = Weighted(source.mesh->colors, triangles.at(hit->triangle), hit->weights);
            points.push_back(point);
        }
    }
    // It has to go at once: the physics test in `AvoidColliders` could otherwise find the copy and
    // remove the points on it.
    DestroyNow(target);
}

void PointCloud::SurfaceScatter(const Mesh& mesh, const Transform& transform) {
    const auto isInside = [&](std::uint32_t i) {
        return ToolsHelper::InBounds(transform.PointToWorld(mesh.vertices.at(i)), bounds);
    };
    for (const CornerIndices& corners : TrianglesOf(mesh)) {
        if (std::ranges::any_of(corners, isInside)) ScatterOnTriangle(mesh, transform, corners);
    }
}

// Lays a grid over the parallelogram of the two sides at the widest corner and keeps the
// candidates inside the triangle. Lengths are in mesh space: a side of 25 with an `averageSpacing`
// of 10 gets 2 cells, and a scaled object stretches them in the world.
void PointCloud::ScatterOnTriangle(const Mesh& mesh, const Transform& transform, const CornerIndices& indices) {
    const Triangle corners{mesh.vertices.at(indices[0]), mesh.vertices.at(indices[1]), mesh.vertices.at(indices[2])};
    const int origin = WidestCorner(corners);
    const Vector3 sideA = corners[(origin + 1) % 3] - corners[origin];
    const Vector3 sideB = corners[(origin + 2) % 3] - corners[origin];
    const int cellsA = std::max(Floor(Ratio(glm::length(sideA), averageSpacing)), 1);
    const int cellsB = std::max(Floor(Ratio(glm::length(sideB), averageSpacing)), 1);
    // Cell 0 of 2 has its middle at 0.25. An `offsetRandom` of 1 spreads that over 0 to 0.5, and 0
    // keeps it there.
    const auto jittered = [&](int cell, int cells) {
        return Ratio(cell, cells) + 0.5f / float(cells) * (1 + offsetRandom * (2 * Random::Float() - 1));
    };
    for (int i = 0; i < cellsA; ++i) {
        for (int j = 0; j < cellsB; ++j) {
            const float alongA = jittered(i, cellsA);
            const float alongB = jittered(j, cellsB);
            const Vector3 candidate = corners[origin] + sideA * alongA + sideB * alongB;
            if (!PointInTriangle(corners, candidate)) continue;

            const Vector3 weights = GetBarycentric(corners, candidate);
            Point point{transform.PointToWorld(candidate)};
            if (!mesh.uvs[0].empty()) point.uv = Weighted(mesh.uvs[0], indices, weights);
            // The density test draws only for candidates within the bounds, so with a density map,
            // moving the bounds also changes the random numbers of later candidates.
            if (!ToolsHelper::InBounds(point.position, bounds) || !IsDensityAllow(point.uv)) continue;
            point.normal = transform.DirectionToWorld(Normalized(Weighted(mesh.normals, indices, weights)));
            point.color = HasColors(mesh) ? Weighted(mesh.colors, indices, weights) : Colors::WHITE;
            if (glm::dot(point.normal, slopeOrient) > slopeFactor) points.push_back(point);
        }
    }
}

bool PointCloud::IsDensityAllow(const Vector2& uv) const {
    // Without a map nothing is drawn. A red of 0.25 keeps about one point in four, and 0 keeps
    // none.
    return !densityMap || Random::Float() < ToolsHelper::TexelAt(*densityMap, uv).r;
}

// The cross products give the point's shares along both sides, relative to `area`, which is twice
// that of the triangle. A wrong sign puts it behind a side, and a sum above 1 beyond the third. A
// triangle without area holds nothing.
bool PointCloud::PointInTriangle(const Triangle& corners, const Vector3& point) {
    const Vector3 first = corners[1] - corners[0];
    const Vector3 second = corners[2] - corners[0];
    const Vector3 acrossFirst = glm::cross(first, point - corners[0]);
    const Vector3 acrossSecond = glm::cross(second, point - corners[0]);
    const Vector3 across = glm::cross(first, second);
    const float area = glm::length(across);
    if (area == 0 || glm::dot(acrossSecond, -across) < 0 || glm::dot(acrossFirst, across) < 0) return false;
    return glm::length(acrossSecond) / area + glm::length(acrossFirst) / area <= 1;
}

// The weight of a corner is the area that the point spans with the other two. Areas have no sign,
// so the weights add up to 1 only within the triangle, which `ScatterOnTriangle` tests first.
Vector3 PointCloud::GetBarycentric(const Triangle& corners, const Vector3& point) {
    const float whole = ToolsHelper::GetTrisArea(corners);
    const auto share = [&](int a, int b) {
        return Ratio(ToolsHelper::GetTrisArea({point, corners[a], corners[b]}), whole);
    };
    return {share(1, 2), share(0, 2), share(0, 1)};
}

} // namespace game
