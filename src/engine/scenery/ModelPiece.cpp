/*
 * Joins the rings of one shape into flat faces that look outwards, and writes chosen faces into a
 * mesh with their pattern, colour and shading. The constructor measures the bounds and makes the
 * faces once; Encloses and AddFace then rely on the normals of those faces and on the bounds of
 * the whole shape. Faces share no vertices in the mesh, so edges stay sharp.
 */
#include "engine/scenery/ModelPiece.h"

#include "engine/math/Numbers.h"

namespace engine {
namespace {

using Face = ModelPiece::Face;

constexpr float PATTERN_METRES = 4; ///< of one repeat
constexpr float AT_FOOT = 0.72f;    // brightness
constexpr float AT_TOP = 1.04f;
constexpr float AT_BEVEL = 1.28f;
constexpr float LOWEST_SHADED = 0.3f; ///< metres

/// Twice as long as the face is large.
Vector3 Across(const std::vector<Vector3>& corners) {
    Vector3 sum(0);
    for (std::size_t i = 1; i + 1 < corners.size(); ++i) {
        sum += glm::cross(corners[i] - corners[0], corners[i + 1] - corners[0]);
    }
    return sum;
}

/// The walls between the rings and both lids, all facing outwards.
std::vector<Face> FacesOf(const ModelPart& part, const std::vector<ModelPart::Ring>& rings) {
    std::vector<Face> faces;
    for (std::size_t row = 0; row + 1 < rings.size(); ++row) {
        const ModelPart::Ring& low = rings[row];
        const ModelPart::Ring& high = rings[row + 1];
        for (std::size_t i = 0; i < low.size(); ++i) {
            const std::size_t next = (i + 1) % low.size();
            // The scattered corners of a rock needn't lie in one plane, so it gets triangles.
            if (part.rock) {
                faces.push_back({{low[i], low[next], high[next]}});
                faces.push_back({{low[i], high[next], high[i]}});
            } else {
                faces.push_back({{low[i], low[next], high[next], high[i]}, part.IsBevel(row, i)});
            }
        }
    }
    // The first ring goes in backwards, as its lid looks the opposite way to the last one.
    faces.push_back({{rings.front().rbegin(), rings.front().rend()}});
    faces.push_back({rings.back()});

    float volume = 0;
    // Six times the volume, with a sign. It is negative when the rings run the other way round, as
    // after mirroring, and then the faces are all turned together.
    for (const Face& face : faces) volume += glm::dot(face.corners[0] - rings[0][0], Across(face.corners));
    for (Face& face : faces) {
        if (volume < 0) std::ranges::reverse(face.corners);
        // Doubled corners at bevelled ends and tips leave triangles, or lines without area; the
        // latter have a zero normal and are dropped below.
        face.corners.erase(std::unique(face.corners.begin(), face.corners.end()), face.corners.end());
        face.normal = Normalized(Across(face.corners));
    }
    std::erase_if(faces, [](const Face& face) { return face.normal == Vector3(0); });
    return faces;
}

/// The pattern is cast along the axis that the face is most turned to.
Vector2 PatternPlace(const Vector3& corner, const Vector3& normal) {
    const Vector3 lean = glm::abs(normal);
    if (lean.y > lean.x && lean.y > lean.z) return Vector2(corner.x, corner.z) / PATTERN_METRES;
    return Vector2(lean.x > lean.z ? corner.z : corner.x, corner.y) / PATTERN_METRES;
}

} // namespace

std::vector<Vector3> Face::Inside(float rim) const {
    // At most half an edge, so that the ends of a short one meet instead of passing each other.
    // With a rim of 0.1, an edge of 2 gives 0.1 and one of 0.1 gives 0.05.
    const auto along = [&](const Vector3& edge) { return edge * std::min(Ratio(rim, glm::length(edge)), 0.5f); };
    const std::size_t count = corners.size();
    std::vector<Vector3> inside = corners;
    for (std::size_t i = 0; i < count; ++i) {
        inside[i] +=
            along(corners[(i + 1) % count] - corners[i]) + along(corners[(i + count - 1) % count] - corners[i]);
    }
    return inside;
}

ModelPiece::ModelPiece(const ModelPart& part, const Paint& paint, const std::vector<ModelPart::Ring>& rings)
    : bounds(BoundsOf(rings)), faces(FacesOf(part, rings)), paint(paint) {
    // Replaces the colour alone; tint and glow stay those of the paint.
    if (part.color) this->paint.color = *part.color;
}

Bounds ModelPiece::BoundsOf(const std::vector<ModelPart::Ring>& rings) {
    Vector3 min = rings[0][0];
    Vector3 max = min;
    for (const ModelPart::Ring& ring : rings) {
        for (const Vector3& corner : ring) {
            min = glm::min(min, corner);
            max = glm::max(max, corner);
        }
    }
    return Bounds::Between(min, max);
}

bool ModelPiece::Encloses(const std::vector<Vector3>& points, float margin) const {
    constexpr float SKIN = 0.001f; // metres: what is flush with the surface is seen
    const Bounds grown{bounds.center, bounds.extents + margin};
    return std::ranges::all_of(points, [&](const Vector3& point) {
        const auto isBehind = [&](const Face& face) {
            // Without a margin a point has to lie more than 1 mm below the plane of each face;
            // with 0.05 it may stand out by almost 0.049.
            return glm::dot(point - face.corners[0], face.normal) < margin - SKIN;
        };
        return grown.Contains(point) && std::ranges::all_of(faces, isBehind);
    });
}

void ModelPiece::AddFace(const Face& face, Mesh& mesh) const {
    const bool isShaded = paint.glow <= 0 && bounds.Size().y >= LOWEST_SHADED;
    const bool catchesLight = face.isBevel && face.normal.y > -0.3f;
    const Vector3 color = Vector3(paint.color) * (catchesLight ? AT_BEVEL : 1);
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    for (const Vector3& corner : face.corners) {
        // Measured in the whole shape, not the face, so that a part of a face matches the rest:
        // halfway up the brightness is 0.88.
        const float up = Ratio(corner.y - bounds.Min().y, bounds.Size().y);
        mesh.vertices.push_back(corner);
        mesh.normals.push_back(face.normal);
        mesh.uvs[0].emplace_back(PatternPlace(corner, face.normal), paint.isTinted ? 0 : 1, paint.glow);
        mesh.colors.emplace_back(color * (isShaded ? glm::mix(AT_FOOT, AT_TOP, up) : 1), 1);
    }
    // A fan from the first corner, which suits convex faces: four corners give 0 1 2 and 0 2 3.
    for (std::uint32_t i = 1; i + 1 < face.corners.size(); ++i) {
        mesh.submeshes[0].insert(mesh.submeshes[0].end(), {first, first + i, first + i + 1});
    }
}

} // namespace engine
