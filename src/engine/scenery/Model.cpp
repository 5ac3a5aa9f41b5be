#include "engine/scenery/Model.h"

#include <fmt/format.h>

#include "engine/math/Numbers.h"

namespace engine {
namespace {

constexpr float PATTERN_METRES = 4; ///< of one repeat
constexpr float AT_FOOT = 0.72f;    // brightness
constexpr float AT_TOP = 1.04f;
constexpr float AT_BEVEL = 1.28f;
constexpr float LOWEST_SHADED = 0.3f; ///< metres

struct Face {
    std::vector<Vector3> corners;
    bool isBevel = false;
    Vector3 normal{0};
};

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
            if (part.rock) {
                faces.push_back({{low[i], low[next], high[next]}});
                faces.push_back({{low[i], high[next], high[i]}});
            } else {
                faces.push_back({{low[i], low[next], high[next], high[i]}, part.IsBevel(row, i)});
            }
        }
    }
    faces.push_back({{rings.front().rbegin(), rings.front().rend()}});
    faces.push_back({rings.back()});

    float volume = 0;
    for (const Face& face : faces) volume += glm::dot(face.corners[0] - rings[0][0], Across(face.corners));
    for (Face& face : faces) {
        if (volume < 0) std::ranges::reverse(face.corners);
        face.corners.erase(std::unique(face.corners.begin(), face.corners.end()), face.corners.end());
        face.normal = Normalized(Across(face.corners));
    }
    std::erase_if(faces, [](const Face& face) { return face.normal == Vector3(0); });
    return faces;
}

Bounds BoundsOf(const std::vector<ModelPart::Ring>& rings) {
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

/// One placed shape.
struct Piece {
    Piece(const ModelPart& part, Paint paint, const std::vector<ModelPart::Ring>& rings)
        : paint(paint), bounds(BoundsOf(rings)), faces(FacesOf(part, rings)) {
        if (part.color) this->paint.color = *part.color;
    }

    float Bulk() const { return bounds.extents.x * bounds.extents.y * bounds.extents.z; }
    /// Not on its surface, and not in those parts of a hollow shape that one of its faces looks at.
    bool Encloses(const Vector3& point) const {
        constexpr float SKIN = 0.001f; // metres
        const auto isBehind = [&](const Face& face) { return glm::dot(point - face.corners[0], face.normal) < -SKIN; };
        return bounds.Contains(point) && std::ranges::all_of(faces, isBehind);
    }
    /// All of the face but for a rim of this width.
    bool Buries(const Face& face, float rim) const {
        const std::size_t count = face.corners.size();
        const auto along = [&](const Vector3& edge) { return edge * std::min(Ratio(rim, glm::length(edge)), 0.5f); };
        for (std::size_t i = 0; i < count; ++i) {
            const Vector3& corner = face.corners[i];
            const Vector3 inwards =
                along(face.corners[(i + 1) % count] - corner) + along(face.corners[(i + count - 1) % count] - corner);
            if (!Encloses(corner + inwards)) return false;
        }
        return true;
    }

    Paint paint;
    Bounds bounds;
    std::vector<Face> faces;
};

/// The pattern is cast along the axis that the face is most turned to.
Vector2 PatternPlace(const Vector3& corner, const Vector3& normal) {
    const Vector3 lean = glm::abs(normal);
    if (lean.y > lean.x && lean.y > lean.z) return Vector2(corner.x, corner.z) / PATTERN_METRES;
    return Vector2(lean.x > lean.z ? corner.z : corner.x, corner.y) / PATTERN_METRES;
}

void AddFace(Mesh& mesh, const Piece& piece, const Face& face) {
    const Paint& paint = piece.paint;
    const Bounds& size = piece.bounds;
    const bool isShaded = paint.glow <= 0 && size.Size().y >= LOWEST_SHADED;
    const bool catchesLight = face.isBevel && face.normal.y > -0.3f;
    const Vector3 color = Vector3(paint.color) * (catchesLight ? AT_BEVEL : 1);
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    for (const Vector3& corner : face.corners) {
        const float up = Ratio(corner.y - size.Min().y, size.Size().y);
        mesh.vertices.push_back(corner);
        mesh.normals.push_back(face.normal);
        mesh.uvs[0].emplace_back(PatternPlace(corner, face.normal), paint.isTinted ? 0 : 1, paint.glow);
        mesh.colors.emplace_back(color * (isShaded ? glm::mix(AT_FOOT, AT_TOP, up) : 1), 1);
    }
    for (std::uint32_t i = 1; i + 1 < face.corners.size(); ++i) {
        mesh.submeshes[0].insert(mesh.submeshes[0].end(), {first, first + i, first + i + 1});
    }
}

} // namespace

template <class Visit>
void Model::ForShapes(const Matrix4& outer, float grain, const Visit& visit) const {
    for (const ModelPart& part : parts) {
        if (part.model) {
            for (const Matrix4& place : part.Places()) part.model->ForShapes(outer * place, grain, visit);
            continue;
        }
        const ModelPart shown = grain > 0 ? part.Coarsened(grain) : part;
        const std::vector<ModelPart::Ring> rings = shown.Rings();
        for (const Matrix4& place : part.Places()) {
            const Matrix4 matrix = outer * place;
            std::vector<ModelPart::Ring> placed = rings;
            for (ModelPart::Ring& ring : placed) {
                for (Vector3& corner : ring) corner = Vector3(matrix * Vector4(corner, 1));
            }
            visit(shown, palette->paints.at(part.paint), placed);
        }
    }
}

std::string Model::FaultOf(const ModelPart& part) const {
    if (std::string fault = part.Fault(); !fault.empty()) return fault;
    if (part.model) return part.model->isLoaded ? "" : "a model can't contain itself";
    return palette && palette->paints.contains(part.paint) ? "" : fmt::format("no paint \"{}\"", part.paint);
}

void Model::FinishLoading(std::vector<std::string>& faults) {
    int number = 0;
    std::erase_if(parts, [&](const ModelPart& part) {
        const std::string fault = FaultOf(part);
        if (!fault.empty()) faults.push_back(fmt::format("parts[{}]: {}", number, fault));
        ++number;
        return !fault.empty();
    });
    std::optional<Bounds> all;
    ForShapes(Matrix4(1), 0, [&](const ModelPart&, const Paint&, const std::vector<ModelPart::Ring>& rings) {
        const Bounds one = BoundsOf(rings);
        if (!all) all = one;
        all->Encapsulate(one);
    });
    bounds = all.value_or(Bounds{});
    isLoaded = true;
    isWaiting = true;
}

void Model::Build() {
    if (!std::exchange(isWaiting, false)) return;
    submeshes.assign(1, {});
    ForShapes(Matrix4(1), 0, [this](const auto&... shape) {
        const Piece piece(shape...);
        for (const Face& face : piece.faces) AddFace(*this, piece, face);
    });
}

std::shared_ptr<Mesh> Model::Coarse() {
    if (coarse) return coarse;
    std::vector<Piece> pieces;
    ForShapes(Matrix4(1), GRAIN, [&](const auto&... shape) { pieces.emplace_back(shape...); });
    const float least = std::min(GRAIN, glm::length(bounds.extents) / 4); // a tiny model keeps its main shapes
    std::erase_if(pieces, [&](const Piece& piece) { return glm::length(piece.bounds.extents) < least; });

    coarse = std::make_shared<Mesh>();
    coarse->bounds = bounds;
    coarse->submeshes.resize(1);
    for (const Piece& piece : pieces) {
        for (const Face& face : piece.faces) {
            // Through a missing rim the eye must meet a larger shape, not the empty inside of this one.
            const auto buries = [&](const Piece& other) {
                return other.Buries(face, other.Bulk() > piece.Bulk() ? GRAIN : 0);
            };
            if (std::ranges::none_of(pieces, buries)) AddFace(*coarse, piece, face);
        }
    }
    return coarse;
}

} // namespace engine
