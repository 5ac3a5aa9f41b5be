#include "engine/render/Shapes.h"

#include "engine/render/Mesh.h"

namespace engine {
namespace {

constexpr int SIDES = 32; ///< of what is round

/// Adds a flat face; `right` and `up` lead from its middle to its edges, as seen from outside.
void AddFace(Mesh& mesh, const Vector3& middle, const Vector3& right, const Vector3& up) {
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    for (const Vector2& corner : {Vector2(-1, -1), Vector2(-1, 1), Vector2(1, 1), Vector2(1, -1)}) {
        mesh.vertices.push_back(middle + right * corner.x + up * corner.y);
        mesh.normals.push_back(Normalized(glm::cross(up, right)));
        mesh.uvs[0].emplace_back((corner + 1.0f) / 2.0f, 0, 0);
    }
    for (const std::uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) mesh.submeshes[0].push_back(first + corner);
}

/// One ring of a body that is round about the y axis.
struct Ring {
    float radius;
    float height;
    Vector2 normal; ///< outwards, up
};

void AddRound(Mesh& mesh, std::span<const Ring> rings) {
    for (std::size_t row = 0; row < rings.size(); ++row) {
        const Ring& ring = rings[row];
        for (int side = 0; side <= SIDES; ++side) {
            const float around = float(side) / SIDES;
            const float angle = glm::radians(360 * around);
            const Vector3 out(std::sin(angle), 0, std::cos(angle));
            mesh.vertices.push_back(out * ring.radius + UP * ring.height);
            mesh.normals.push_back(out * ring.normal.x + UP * ring.normal.y);
            mesh.uvs[0].emplace_back(around, float(row) / float(rings.size() - 1), 0, 0);
        }
    }
    for (std::size_t row = 0; row + 1 < rings.size(); ++row) {
        for (int side = 0; side < SIDES; ++side) {
            const auto low = static_cast<std::uint32_t>(row * (SIDES + 1) + side);
            const std::uint32_t high = low + SIDES + 1;
            for (const std::uint32_t corner : {low, low + 1, high, high, low + 1, high + 1}) {
                mesh.submeshes[0].push_back(corner);
            }
        }
    }
}

/// Two half balls of radius 1, their middles this far from the centre.
void AddCapsule(Mesh& mesh, float halfGap) {
    constexpr int ROWS = 10; // of one half
    std::vector<Ring> rings;
    for (int row = -ROWS; row <= ROWS; ++row) {
        const float angle = glm::radians(90.0f * float(row) / ROWS);
        const Vector2 normal(std::cos(angle), std::sin(angle));
        if (row == 0 && halfGap > 0) rings.push_back({1, -halfGap, normal});
        rings.push_back({normal.x, normal.y + (row < 0 ? -halfGap : halfGap), normal});
    }
    AddRound(mesh, rings);
}

void AddCylinder(Mesh& mesh) {
    const std::array<Ring, 6> rings{
        {{0, -1, {0, -1}}, {1, -1, {0, -1}}, {1, -1, {1, 0}}, {1, 1, {1, 0}}, {1, 1, {0, 1}}, {0, 1, {0, 1}}}};
    AddRound(mesh, rings);
}

void AddBox(Mesh& mesh) {
    for (const Vector3& out : {RIGHT, -RIGHT, FORWARD, -FORWARD}) AddFace(mesh, out, glm::cross(out, UP), UP);
    AddFace(mesh, UP, RIGHT, FORWARD);
    AddFace(mesh, -UP, RIGHT, -FORWARD);
}

} // namespace

Mesh MakeMesh(Shape shape, const Bounds& size) {
    Mesh mesh;
    mesh.submeshes.emplace_back();
    // Each form is built 2 m wide about the middle, then stretched.
    Vector3 scale = size.extents;
    switch (shape) {
        case Shape::Box: AddBox(mesh); break;
        case Shape::Sphere: AddCapsule(mesh, 0); break;
        case Shape::Capsule: {
            const float radius = std::min({scale.x, scale.y, scale.z});
            if (radius > 0) AddCapsule(mesh, scale.y / radius - 1);
            scale.y = radius;
            break;
        }
        case Shape::Cylinder: AddCylinder(mesh); break;
        case Shape::Plane: AddFace(mesh, -UP, RIGHT, FORWARD); break;
    }
    for (Vector3& vertex : mesh.vertices) vertex = size.center + vertex * scale;
    // Normals stretch the other way; products instead of fractions, since a box may be flat.
    scale /= std::max({scale.x, scale.y, scale.z, 1e-6f});
    const Vector3 forNormals(scale.y * scale.z, scale.x * scale.z, scale.x * scale.y);
    for (Vector3& normal : mesh.normals) normal = Normalized(normal * forNormals);
    mesh.bounds = size;
    return mesh;
}

} // namespace engine
