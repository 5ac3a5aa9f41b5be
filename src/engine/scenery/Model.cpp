/*
 * Turns a list of parts into meshes: the full one, a coarse one and a coarse outline.
 * FinishLoading must come first, since it removes parts that the later steps could not handle and
 * sets the bounds that Pieces measures by. From there ForShapes places the shapes, Pieces collects
 * them, and AddPieces writes the faces that can be seen. The two coarse meshes are made when first
 * asked for and then kept.
 */
#include "engine/scenery/Model.h"

#include <fmt/format.h>

#include "engine/scenery/ModelPiece.h"

namespace engine {
namespace {

/// Leaves out the faces that are buried in another piece but for a rim of this width. What hides comes before what
/// is hidden, whose pixels then need no colour: trim, then its body, then the faces by which trim is rooted in there.
void AddPieces(std::vector<ModelPiece> pieces, float rim, Mesh& mesh) {
    mesh.submeshes.assign(1, {});
    // The search for larger pieces below needs this order, and `roots` points into the vector, so
    // it must not change from here on.
    std::ranges::stable_sort(pieces, {}, &ModelPiece::Bulk);
    std::vector<std::pair<const ModelPiece*, const ModelPiece::Face*>> roots;
    for (const ModelPiece& piece : pieces) {
        const auto isInLarger = [&](const std::vector<Vector3>& points) {
            // Pieces of equal bulk don't count as larger, so two alike can't each hide the other's
            // faces by this test.
            const auto larger = std::ranges::upper_bound(pieces, piece.Bulk(), {}, &ModelPiece::Bulk);
            return std::any_of(larger, pieces.end(), [&](const ModelPiece& other) { return other.Encloses(points); });
        };
        for (const ModelPiece::Face& face : piece.faces) {
            // Through a missing rim the eye must meet a larger shape, not the empty inside of this one.
            const auto buriesAll = [&](const ModelPiece& other) { return other.Encloses(face.corners); };
            if (isInLarger(face.Inside(rim)) || std::ranges::any_of(pieces, buriesAll)) continue;
            if (isInLarger(face.Inside(INFINITY))) {
                roots.emplace_back(&piece, &face);
            } else {
                piece.AddFace(face, mesh);
            }
        }
    }
    for (const auto& [piece, face] : roots) piece->AddFace(*face, mesh);
}

std::shared_ptr<Mesh> CoarseMesh(const std::vector<ModelPiece>& pieces, const Bounds& bounds) {
    auto mesh = std::make_shared<Mesh>();
    // The bounds are those of the whole model, even where small shapes have been left out.
    mesh->bounds = bounds;
    AddPieces(pieces, Mesh::GRAIN, *mesh);
    return mesh;
}

} // namespace

template <class Visit>
void Model::ForShapes(const Matrix4& outer, float grain, const Visit& visit) const {
    for (const ModelPart& part : parts) {
        if (part.model) {
            // The other model walks its own parts, and so takes their paints from its own palette.
            for (const Matrix4& place : part.Places()) part.model->ForShapes(outer * place, grain, visit);
            continue;
        }
        const ModelPart shown = grain > 0 ? part.Coarsened(grain) : part;
        const std::vector<ModelPart::Ring> rings = shown.Rings();
        for (const Matrix4& place : part.Places()) {
            const Matrix4 matrix = outer * place;
            // Corners are moved in place, so each place starts from a fresh copy; otherwise the
            // second would be laid on top of the first.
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
    // `isLoaded` turns true only at the end of FinishLoading, so a model met again during its own
    // loading is still false here. This keeps ForShapes from recursing without end.
    if (part.model) return part.model->isLoaded ? "" : "a model can't contain itself";
    // ForShapes looks the paint up with `at`, which throws for an unknown name.
    return palette && palette->paints.contains(part.paint) ? "" : fmt::format("no paint \"{}\"", part.paint);
}

void Model::FinishLoading(std::vector<std::string>& faults) {
    int number = 0;
    std::erase_if(parts, [&](const ModelPart& part) {
        const std::string fault = FaultOf(part);
        if (!fault.empty()) faults.push_back(fmt::format("parts[{}]: {}", number, fault));
        // Removed parts are counted too, so the numbers fit the list as it was written: if the
        // first and third are faulty, the messages name parts[0] and parts[2].
        ++number;
        return !fault.empty();
    });
    std::optional<Bounds> all;
    ForShapes(Matrix4(1), 0, [&](const ModelPart&, const Paint&, const std::vector<ModelPart::Ring>& rings) {
        const Bounds one = ModelPiece::BoundsOf(rings);
        // The first shape sets the box itself, so that no default box is mixed in; that one serves
        // only a model without shapes.
        if (!all) all = one;
        all->Encapsulate(one);
    });
    bounds = all.value_or(Bounds{});
    isLoaded = true;
    isWaiting = true;
}

std::vector<ModelPiece> Model::Pieces(float grain) const {
    std::vector<ModelPiece> pieces;
    ForShapes(Matrix4(1), grain, [&](const auto&... shape) { pieces.emplace_back(shape...); });
    // With a grain of 0.5 and extents of length 0.4, the limit is 0.1. With grain 0 it is 0, and
    // nothing is dropped.
    const float least = std::min(grain, glm::length(bounds.extents) / 4); // a tiny model keeps its main shapes
    std::erase_if(pieces, [&](const ModelPiece& piece) { return glm::length(piece.bounds.extents) < least; });
    return pieces;
}

void Model::Build() {
    if (std::exchange(isWaiting, false)) AddPieces(Pieces(0), 0, *this);
}

std::shared_ptr<Mesh> Model::Coarse() {
    if (!coarse) coarse = CoarseMesh(Pieces(GRAIN), bounds);
    return coarse;
}

std::shared_ptr<Mesh> Model::CoarseOutline() {
    if (outline) return outline;
    const std::vector<ModelPiece> all = Pieces(GRAIN);
    std::vector<ModelPiece> pieces = all;
    std::erase_if(pieces, [&](const ModelPiece& trim) {
        // Compares with the untouched copy, because erasing moves the elements of `pieces` about.
        // So trim can also go because of a body that is itself left out.
        return std::ranges::any_of(all, [&](const ModelPiece& body) {
            const auto hugs = [&](const ModelPiece::Face& face) { return body.Encloses(face.corners, GRAIN); };
            // The bulk must be truly greater, or a piece could be dropped for lying within itself.
            return body.Bulk() > trim.Bulk() && std::ranges::all_of(trim.faces, hugs);
        });
    });
    outline = CoarseMesh(pieces, bounds);
    return outline;
}

} // namespace engine
