/*
 * Loads the JSON models of the content folder and fails when two differently painted surfaces
 * overlap in one plane where it shows. A model is first flattened, through its nested models, into
 * a list of pieces in its own space, each with its paint. Faces of unlike paint are then compared
 * in pairs: one is clipped to the other, and what is left must be large enough and open to view.
 * That last check looks through the whole list, so it has to be complete before the first pair is
 * judged.
 */
#include "engine/content/Content.h"
#include "engine/scenery/Model.h"
#include "engine/scenery/ModelPiece.h"
#include "game/RegisterGame.h"
#include "support/AppFixture.h"
#include "support/Folders.h"

namespace {

using namespace engine;
using Face = ModelPiece::Face;

struct PaintedPiece {
    ModelPiece piece;
    std::pair<std::string, std::optional<Color>> paint;
};

void Collect(const Model& model, const Matrix4& outer, std::vector<PaintedPiece>& all) {
    for (const ModelPart& part : model.parts) {
        for (const Matrix4& place : part.Places()) {
            // A nested model adds only its own parts; the places are multiplied from the outermost
            // inwards.
            if (part.model) {
                Collect(*part.model, outer * place, all);
                continue;
            }
            // Fetched anew for each place, as the corners are then moved where they stand; a
            // shared list would be moved twice.
            std::vector<ModelPart::Ring> rings = part.Rings();
            for (ModelPart::Ring& ring : rings) {
                for (Vector3& corner : ring) corner = TransformPoint(outer * place, corner);
            }
            all.push_back({{part, model.palette->paints.at(part.paint), rings}, {part.paint, part.color}});
        }
    }
}

/// What lies on both of two faces that look the same way from one plane; without corners when there is nothing.
Face Common(const Face& a, const Face& b) {
    constexpr float FLUSH = 0.008f; // metres: nearer surfaces flicker from as far away as one sees them
    if (glm::dot(a.normal, b.normal) < 0.9999f || std::abs(glm::dot(a.normal, b.corners[0] - a.corners[0])) > FLUSH) {
        return {};
    }
    Face common = b;
    for (std::size_t i = 0; i < a.corners.size(); ++i) {
        // Points into the face as long as its corners run counterclockwise seen from the side of
        // the normal. Each edge cuts off what lies beyond it, which is right for convex faces
        // only.
        const Vector3 inwards = glm::cross(a.normal, a.corners[(i + 1) % a.corners.size()] - a.corners[i]);
        const auto depth = [&](const Vector3& point) { return glm::dot(inwards, point - a.corners[i]); };
        const std::vector<Vector3> before = std::exchange(common.corners, {});
        for (std::size_t k = 0; k < before.size(); ++k) {
            const Vector3& from = before[k];
            const Vector3& to = before[(k + 1) % before.size()];
            if (depth(from) >= 0) common.corners.push_back(from);
            if ((depth(from) >= 0) != (depth(to) >= 0)) {
                // Where the side crosses the edge: depths of 3 and -1 put the new corner 3 / (3 +
                // 1) = 0.75 of the way along.
                common.corners.push_back(from + (to - from) * (depth(from) / (depth(from) - depth(to))));
            }
        }
    }
    return common;
}

float AreaOf(const Face& face) {
    // Sums a fan of triangles from the first corner: a unit square gives 2, halved to 1. Fewer
    // than three corners give 0, so an empty overlap is never a fight.
    Vector3 twice(0);
    for (std::size_t i = 2; i < face.corners.size(); ++i) {
        twice += glm::cross(face.corners[i - 1] - face.corners[0], face.corners[i] - face.corners[0]);
    }
    return glm::length(twice) / 2;
}

/// Their paints flicker through each other. What only shows from below or along a rim is not counted.
bool Fight(const Face& a, const Face& b, const std::vector<PaintedPiece>& all) {
    constexpr float LEAST = 0.05f; // square metres
    constexpr float RIM = 0.15f;   // metres
    if (a.normal.y < -0.9f) return false;
    const Face common = Common(a, b);
    return AreaOf(common) > LEAST && std::ranges::any_of(common.Inside(RIM), [&](const Vector3& point) {
               // Lifted 2 cm off the surface. A point that lies inside some piece there is hidden,
               // and a single open point is enough for a fight.
               const std::vector<Vector3> before{point + a.normal * 0.02f};
               return std::ranges::none_of(all, [&](const auto& other) { return other.piece.Encloses(before); });
           });
}

class ModelSurfacesTest : public AppFixture {};

TEST_F(ModelSurfacesTest, NoTwoPaintsLieInOnePlane) {
    Content& content = app.Use<Content>();
    game::RegisterGame(content.types);
    content.files.AddFolder(ProjectFolder() + "/content");
    int models = 0;
    for (const auto& [name, file] : content.files.All()) {
        if (file.type != "json" || file.Read()->find("\"Model\":") == std::string::npos) continue;
        const auto model = std::dynamic_pointer_cast<const Model>(Content::Load<Mesh>(name).Share());
        ASSERT_TRUE(model) << name;
        ++models;
        std::vector<PaintedPiece> all;
        Collect(*model, Matrix4(1), all);
        std::set<std::string> fights;
        for (std::size_t i = 0; i < all.size(); ++i) {
            // Below `i`, so that a pair is met once and no piece meets itself.
            for (std::size_t k = 0; k < i; ++k) {
                if (all[i].paint == all[k].paint) continue;
                for (const Face& a : all[i].piece.faces) {
                    for (const Face& b : all[k].piece.faces) {
                        if (Fight(a, b, all)) fights.insert(all[i].paint.first + " and " + all[k].paint.first);
                    }
                }
            }
        }
        EXPECT_THAT(fights, testing::IsEmpty()) << name;
    }
    // Keeps the test from passing because the search found next to no models.
    EXPECT_GT(models, 100);
}

} // namespace
