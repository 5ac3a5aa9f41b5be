/*
 * Builds the corners of a part as a stack of rings, which ModelPiece then joins into faces. Boxes
 * and side outlines go through Slab and are stacked along x; rounds and rocks are stacked upwards;
 * Bend tapers and leans the result. Rings and IsBevel both take the width of the cut from CutWidth
 * and rely on the same order of corners, so they have to change together. Fault tells beforehand
 * whether a part is well formed.
 */
#include "engine/scenery/ModelPart.h"

#include <numbers>

#include "engine/math/Noise.h"
#include "engine/math/Numbers.h"

namespace engine {
namespace {

using Rings = std::vector<ModelPart::Ring>;

constexpr int MOST_REPEATS = 256;
constexpr int MOST_SIDES = 64;
constexpr float THINNEST_BEVELLED = 0.18f; ///< metres; nobody would see the cut edges of a thinner box
constexpr float WIDEST_ROUND_BEVEL = 0.25f;

/// The outline at one x. With a bevel each corner becomes two, which meet further inside at the slab's ends.
ModelPart::Ring OutlineRing(const std::vector<Vector2>& outline, float x, float bevel, bool isEnd) {
    ModelPart::Ring ring;
    const std::size_t count = outline.size();
    // Inwards is to the left of the way along the outline, which therefore has to run
    // anticlockwise; Slab sees to that. `inner` lies `bevel` away from both edges at the corner,
    // and going back along one normal lands on that edge: a square's corner at (1, 0) with a bevel
    // of 0.1 has (0.9, 0.1) as inner point and gives (0.9, 0) and (1, 0.1).
    const auto inwards = [](const Vector2& along) { return Normalized(Vector2(-along.y, along.x)); };
    for (std::size_t i = 0; i < count; ++i) {
        const Vector2 before = inwards(outline[i] - outline[(i + count - 1) % count]);
        const Vector2 after = inwards(outline[(i + 1) % count] - outline[i]);
        const Vector2 inner = outline[i] + (before + after) * Ratio(bevel, 1 + glm::dot(before, after));
        const auto add = [&](const Vector2& point) { ring.emplace_back(x, point.y, point.x); };
        add(isEnd ? inner : inner - before * bevel);
        // An end ring gets its inner point twice, so that it has as many corners as the rings
        // between.
        if (bevel > 0) add(isEnd ? inner : inner - after * bevel);
    }
    return ring;
}

Rings Slab(std::vector<Vector2> outline, float width, float bevel) {
    float area = 0;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Vector2& next = outline[(i + 1) % outline.size()];
        area += outline[i].x * next.y - outline[i].y * next.x;
    }
    if (area < 0) std::ranges::reverse(outline);
    const float half = width / 2;
    if (bevel <= 0) return {OutlineRing(outline, -half, 0, true), OutlineRing(outline, half, 0, true)};
    // A width of 2 and a bevel of 0.08 put the rings at -1, -0.92, 0.92 and 1. The full sides thus
    // rise from ring 1, which IsBevel counts on.
    return {OutlineRing(outline, -half, bevel, true), OutlineRing(outline, bevel - half, bevel, false),
            OutlineRing(outline, half - bevel, bevel, false), OutlineRing(outline, half, bevel, true)};
}

Vector3 OnCircle(float turns, float radius, float height) {
    const float angle = 2 * std::numbers::pi_v<float> * turns;
    return {std::sin(angle) * radius, height, std::cos(angle) * radius};
}

Rings Lathe(const std::vector<Vector2>& profile, int sides) {
    Rings rings;
    for (const Vector2& point : profile) {
        ModelPart::Ring& ring = rings.emplace_back();
        // The half step makes a round with four sides face along the axes, like a box.
        for (int i = 0; i < sides; ++i) ring.push_back(OnCircle((float(i) + 0.5f) / float(sides), point.x, point.y));
    }
    return rings;
}

Rings Lump(const Vector3& size, int seed) {
    constexpr int CORNERS = 6;
    constexpr std::array<Vector2, 4> PROFILE{{{0.42f, -0.2f}, {0.52f, 0.2f}, {0.45f, 0.65f}, {0.27f, 0.95f}}};
    Rings rings(PROFILE.size());
    for (int row = 0; row < int(PROFILE.size()); ++row) {
        for (int i = 0; i < CORNERS; ++i) {
            const float turns = (float(i) + 0.5f + 0.57f * Scatter(seed, row, i)) / CORNERS;
            const float radius = PROFILE[row].x * (0.75f + 0.5f * Scatter(seed + 9, row, i));
            const float height = PROFILE[row].y + 0.2f * (Scatter(seed + 5, row, i) - 0.5f);
            rings[row].push_back(OnCircle(turns, radius, height) * size);
        }
    }
    // The tip is a ring too, with its corners in one point; FacesOf drops the walls that shrink to
    // nothing there.
    rings.emplace_back(CORNERS, UP * size.y);
    return rings;
}

void Bend(Rings& rings, const Vector2& taper, const Vector2& lean) {
    float low = rings[0][0].y;
    float high = low;
    for (const ModelPart::Ring& ring : rings) {
        for (const Vector3& corner : ring) {
            low = std::min(low, corner.y);
            high = std::max(high, corner.y);
        }
    }
    for (ModelPart::Ring& ring : rings) {
        for (Vector3& corner : ring) {
            // 0 at the lowest corner of the shape, 1 at the highest. With a taper of 0.5 and a
            // lean of 0.2, a corner at x = 1 comes to 0.7 at the top and 0.85 halfway up.
            const float up = Ratio(corner.y - low, high - low);
            const Vector2 moved = Vector2(corner.x, corner.z) * Lerp(Vector2(1), taper, up) + lean * up;
            corner = {moved.x, corner.y, moved.y};
        }
    }
}

} // namespace

float ModelPart::CutWidth() const {
    if (!box) return bevel;
    const float thinnest = std::min({box->x, box->y, box->z});
    // The cuts from both sides leave at least 0.4 of the thinnest side between them: a box 0.2
    // thin is cut by 0.06 instead of 0.08.
    return thinnest < THINNEST_BEVELLED ? 0 : std::min(bevel, thinnest * 0.3f);
}

Rings ModelPart::Rings() const {
    std::vector<Ring> rings;
    if (box) {
        const Vector3 half = *box / 2.0f;
        rings = Slab({{-half.z, -half.y}, {half.z, -half.y}, {half.z, half.y}, {-half.z, half.y}}, box->x, CutWidth());
    } else if (rock) {
        rings = Lump(*rock, seed);
    } else {
        rings = side.empty() ? Lathe(round, sides) : Slab(side, width, bevel);
    }
    Bend(rings, taper, lean);
    return rings;
}

bool ModelPart::IsBevel(std::size_t ring, std::size_t corner) const {
    if (rock) return false;
    if (round.empty()) return CutWidth() > 0 && (ring != 1 || corner % 2 == 0);
    // Needs a ring above this one. Going from radius 0.5 to 0.4 over 0.1 of height adds up to 0.2,
    // a cut edge; upright walls and level steps are none.
    const Vector2 rise = glm::abs(round[ring + 1] - round[ring]);
    return rise.x > 0 && rise.y > 0 && rise.x + rise.y < WIDEST_ROUND_BEVEL;
}

std::vector<Matrix4> ModelPart::Places() const {
    std::vector<Matrix4> places;
    const Matrix4 first = Matrix(at, FromEuler(rotation), scale);
    for (int i = 0; i < repeat; ++i) {
        places.push_back(Matrix(step * float(i), FromEuler(turn * float(i))) * first);
        // Mirrored from the left, hence about the model's x = 0 and not the part's own middle.
        // This turns the order of corners round, which FacesOf can set right.
        if (mirror) places.push_back(Matrix({}, FromEuler(Vector3(0)), {-1, 1, 1}) * places.back());
    }
    return places;
}

ModelPart ModelPart::Coarsened(float grain) const {
    ModelPart coarse = *this;
    if (bevel <= grain) coarse.bevel = 0;
    coarse.round.clear();
    float radius = 0;
    for (const Vector2& ring : round) {
        radius = std::max(radius, ring.x);
        const bool isClose =
            round.size() > 2 && !coarse.round.empty() && glm::distance(ring, coarse.round.back()) < grain;
        if (isClose) {
            // The kept ring takes the larger radius, so that merging doesn't thin the shape.
            coarse.round.back().x = std::max(coarse.round.back().x, ring.x);
        } else {
            coarse.round.push_back(ring);
        }
    }
    if (coarse.round.size() < 2) coarse.round = round;
    // With a grain of 0.1, a radius of 0.25 gets at most 6 sides and one of 0.08 at most 4.
    if (radius <= 3 * grain) coarse.sides = std::min(sides, radius <= grain ? 4 : 6);
    return coarse;
}

std::string ModelPart::Fault() const {
    if (int(box.has_value()) + int(!side.empty()) + int(!round.empty()) + int(rock.has_value()) + int(bool(model)) !=
        1) {
        return "it needs exactly one of box, side, round, rock and model";
    }
    if (!side.empty() && side.size() < 3) return "a side needs three corners";
    if (round.size() == 1) return "a round needs two rings";
    if (sides < 3 || sides > MOST_SIDES) return "sides go from 3 to " + std::to_string(MOST_SIDES);
    if (repeat < 1 || repeat > MOST_REPEATS) return "repeat goes from 1 to " + std::to_string(MOST_REPEATS);
    return {};
}

} // namespace engine
