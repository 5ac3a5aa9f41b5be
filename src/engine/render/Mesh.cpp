/*
 * Works on the vertex lists and triangles of a mesh: builds those of a mesh from content on
 * demand, derives bounds, normals and tangents, and joins several meshes into one.
 * `RecalculateTangents` needs normals and the first uv list, so it comes after
 * `RecalculateNormals`. The recalculating methods don't call `Build` and leave the version alone,
 * so `Apply` has to follow them.
 */
#include "engine/render/Mesh.h"

namespace engine {
namespace {

/// Calls `visit` with the three vertices of each triangle whose indices are in range.
template <class Visit>
void ForTriangles(const Mesh& mesh, Visit visit) {
    for (const auto& indices : mesh.submeshes) {
        // One or two indices left over at the end are passed over.
        for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
            if (std::max({indices[i], indices[i + 1], indices[i + 2]}) >= mesh.vertices.size()) continue;
            visit(indices[i], indices[i + 1], indices[i + 2]);
        }
    }
}

/// Lists that some parts lack are filled up, so that they stay as long as the vertices.
template <class T>
void Append(std::vector<T>& all, const std::vector<T>& part, std::size_t before, std::size_t count, const T& missing) {
    // A list that no part has had so far stays empty.
    if (part.empty() && all.empty()) return;
    // If the first part has 4 vertices and no colours, and the second has 3 with colours, this
    // first makes 4 white ones, and the list ends with 7.
    all.resize(before, missing);
    all.insert(all.end(), part.begin(), part.end());
    all.resize(before + count, missing);
}

} // namespace

void Mesh::Build() {
    // The flag is cleared on the first call, so later calls don't overwrite lists that were
    // changed since. A mesh that was never marked is left alone.
    if (!std::exchange(isWaiting, false)) return;
    Mesh made = MakeMesh(shape, bounds);
    vertices = std::move(made.vertices);
    normals = std::move(made.normals);
    uvs = std::move(made.uvs);
    submeshes = std::move(made.submeshes);
}

void Mesh::RecalculateBounds() {
    bounds = {};
    if (vertices.empty()) return;
    Vector3 min = vertices[0];
    Vector3 max = vertices[0];
    for (const Vector3& vertex : vertices) {
        min = glm::min(min, vertex);
        max = glm::max(max, vertex);
    }
    bounds = Bounds::Between(min, max);
}

void Mesh::RecalculateNormals() {
    normals.assign(vertices.size(), Vector3(0));
    ForTriangles(*this, [&](std::uint32_t a, std::uint32_t b, std::uint32_t c) {
        // As long as the triangle is large: the large ones count most.
        const Vector3 across = glm::cross(vertices[b] - vertices[a], vertices[c] - vertices[a]);
        // A shared corner gathers the sum of its triangles, which makes the surface look smooth
        // there; separate vertices at one place keep an edge.
        for (const std::uint32_t corner : {a, b, c}) normals[corner] += across;
    });
    for (Vector3& normal : normals) normal = Normalized(normal);
}

void Mesh::RecalculateTangents() {
    // What remains for vertices that no usable triangle reaches, and for all when uvs or normals
    // are lacking.
    tangents.assign(vertices.size(), Vector4(1, 0, 0, 1));
    if (uvs[0].size() != vertices.size() || normals.size() != vertices.size()) return;
    std::vector<Vector3> alongU(vertices.size());
    std::vector<Vector3> alongV(vertices.size());
    ForTriangles(*this, [&](std::uint32_t a, std::uint32_t b, std::uint32_t c) {
        const Vector3 side1 = vertices[b] - vertices[a];
        const Vector3 side2 = vertices[c] - vertices[a];
        const Vector4 uv1 = uvs[0][b] - uvs[0][a];
        const Vector4 uv2 = uvs[0][c] - uvs[0][a];
        const float area = uv1.x * uv2.y - uv2.x * uv1.y;
        // The triangle has no area in the picture, so it gives no direction, and the division
        // below would fail.
        if (area == 0) return;
        for (const std::uint32_t corner : {a, b, c}) {
            // Solves for the direction in which u grows, and below it v. With sides (2, 0, 0) and
            // (0, 2, 0) and uv steps (1, 0) and (0, 1), these are (2, 0, 0) and (0, 2, 0).
            alongU[corner] += (side1 * uv2.y - side2 * uv1.y) / area;
            alongV[corner] += (side2 * uv1.x - side1 * uv2.x) / area;
        }
    });
    for (std::size_t i = 0; i < vertices.size(); ++i) {
        const Vector3 tangent = Normalized(ProjectOnPlane(alongU[i], normals[i]));
        if (tangent == Vector3(0)) continue;
        // Becomes -1 where the picture is mirrored, so that the third axis still follows v.
        const float sign = glm::dot(glm::cross(normals[i], tangent), alongV[i]) < 0 ? -1.0f : 1.0f;
        tangents[i] = Vector4(tangent, sign);
    }
}

void Mesh::Clear() {
    isWaiting = false;
    vertices.clear();
    normals.clear();
    tangents.clear();
    colors.clear();
    for (auto& uv : uvs) uv.clear();
    submeshes.clear();
    bounds = {};
}

void Mesh::Combine(std::span<const Part> parts, bool inOneSubmesh) {
    // Gathered apart, so that this mesh may itself be one of the parts: its lists stay whole until
    // the end.
    Mesh all;
    for (const Part& part : parts) {
        // Must come before the check below, since a waiting mesh may not have its submeshes yet.
        if (part.mesh) part.mesh->Build();
        const bool isThere = part.mesh && part.submesh >= 0 && part.submesh < int(part.mesh->submeshes.size());
        if (isThere) {
            const Mesh& mesh = *part.mesh;
            const std::size_t before = all.vertices.size();
            const std::size_t count = mesh.vertices.size();
            // The transposed inverse keeps normals perpendicular under uneven scale: with x
            // doubled, (1, 1, 0) turns towards (0.5, 1, 0). Tangents lie in the surface and take
            // the matrix itself.
            const Matrix4 forNormals = glm::transpose(Inverse(part.matrix));
            for (const Vector3& vertex : mesh.vertices) all.vertices.push_back(TransformPoint(part.matrix, vertex));

            std::vector<Vector3> turned;
            for (const Vector3& normal : mesh.normals) {
                turned.push_back(Normalized(TransformVector(forNormals, normal)));
            }
            Append(all.normals, turned, before, count, UP);
            std::vector<Vector4> turnedTangents;
            for (const Vector4& tangent : mesh.tangents) {
                const Vector3 direction = Normalized(TransformVector(part.matrix, Vector3(tangent)));
                turnedTangents.emplace_back(direction, tangent.w);
            }
            Append(all.tangents, turnedTangents, before, count, Vector4(1, 0, 0, 1));
            Append(all.colors, mesh.colors, before, count, Colors::WHITE);
            for (std::size_t i = 0; i < uvs.size(); ++i) Append(all.uvs[i], mesh.uvs[i], before, count, Vector4(0));

            if (all.submeshes.empty() || !inOneSubmesh) all.submeshes.emplace_back();
            for (const std::uint32_t index : mesh.submeshes[part.submesh]) {
                // Indices count from the start of the joined list: index 2 of a part that follows
                // 4 vertices becomes 6.
                all.submeshes.back().push_back(index + static_cast<std::uint32_t>(before));
            }
        } else if (!inOneSubmesh) {
            // An empty submesh holds the place of a part that can't be used, so that submesh
            // numbers still match the parts.
            all.submeshes.emplace_back();
        }
    }
    all.name = std::move(name);
    all.changesOften = changesOften;
    // The new mesh would start again at version 1, and whoever compares versions could miss the
    // change.
    all.version = version + 1;
    *this = std::move(all);
    RecalculateBounds();
}

} // namespace engine
