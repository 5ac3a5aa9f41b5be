// What every copy of the game needs of the ground: heights and collider.
#include "engine/scenery/Terrain.h"

#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/render/MeshRenderer.h"

namespace engine {
namespace {

// Compared with the quotient of two floats, hence a float itself. It limits the grid to 1025
// points a side.
constexpr float MOST_CELLS = 1024;

/// An upright prism with a lid, from below the ground to the top of what it stands for.
void AddTrunk(std::vector<Vector3>& vertices, std::vector<std::uint32_t>& indices, const Matrix4& place, float radius,
              float top) {
    constexpr std::uint32_t CORNERS = 5;
    const auto first = static_cast<std::uint32_t>(vertices.size());
    // Each corner adds two points, the low one at an even offset and its top right after it. For
    // corner 4 the modulo leads `next` back to `first`, which closes the ring.
    for (std::uint32_t i = 0; i < CORNERS; ++i) {
        const float angle = glm::radians(360.0f * float(i) / CORNERS);
        for (const float height : {-1.0f, top}) {
            vertices.push_back(TransformPoint(place, {std::sin(angle) * radius, height, std::cos(angle) * radius}));
        }
        const std::uint32_t low = first + 2 * i;
        const std::uint32_t next = first + 2 * ((i + 1) % CORNERS);
        indices.insert(indices.end(), {low, next, low + 1, low + 1, next, next + 1});
        // The lid is a fan around the first top point, so only corners 1, 2 and 3 add a triangle.
        // There is no floor.
        if (i > 0 && i + 1 < CORNERS) indices.insert(indices.end(), {first + 1, low + 1, next + 1});
    }
}

} // namespace

// The test of `cell` comes first, so the division never sees zero. NaN fails the comparisons and
// counts as unsound.
bool Terrain::HasSoundGrid() const { return cell > 0 && size >= cell && size / cell <= MOST_CELLS; }

void Terrain::FindFaults(std::vector<std::string>& faults) const {
    if (!HasSoundGrid()) faults.push_back(fmt::format("a terrain is 1 to {} cells wide", MOST_CELLS));
}

// The order matters: things are set on finished heights, and the collider reads both the heights
// and `places`. Kinds without a trunk are not strewn here.
void Terrain::OnCreated() {
    // Unsound values become a single cell of one metre, so that the grid has the two points a side
    // that the later steps need.
    if (!HasSoundGrid()) cell = size = 1;
    MakeHeights();
    PlaceStanding();
    places.resize(strewn.size());
    for (std::size_t kind = 0; kind < strewn.size(); ++kind) {
        if (strewn[kind].trunk > 0) Strew(kind);
    }
    MakeCollider();
    if (HomeApp().options.hasDisplay) MakeLooks();
}

void Terrain::MakeHeights() {
    // Points, not cells: 480 metres in cells of 3 make 160 cells and 161 points.
    const int side = Nearest(size / cell) + 1;
    GroundGrid<Vector2> noises(size, side); // the swell, and where borders wander
    noises.Change([&](Vector2& noise, const Vector2& place) {
        noise = {swell * GroundNoise(place, 45, seed + 1), GroundNoise(place, 28, seed + 2)};
    });
    heights = {size, side};
    heights.Change([&](float& height, const Vector2& place) {
        height = hills * (1 + 0.45f * GroundNoise(place, 85, seed + 3)) + noises.Sample(place).x;
    });
    for (const Stroke& stroke : strokes) {
        if (!stroke.height) continue;
        const auto shape = [&](float& height, const Vector2& place) {
            const Vector2 noise = noises.Sample(place);
            // Each stroke blends over what the earlier ones left. With a height of 10, a stroke at
            // 2 and a cover of 0.5, the ground comes to 6. A clear stroke leaves out the swell and
            // is level.
            height = glm::mix(height, *stroke.height + (stroke.isClear ? 0 : noise.x), stroke.Cover(place, noise.y));
        };
        heights.Change(shape, stroke.Reach());
    }
    if (terrace <= 0) return;
    heights.Change([&](float& height, const Vector2& place) {
        if (height <= terrace) return;
        const float steps = height / terrace;
        // Each step is flat for its first 0.3, rises, and is flat again from 0.8. With a terrace
        // of 4, a height of 10 is 2.5 steps; the half becomes 0.352 and the height 9.408, before
        // the noise is added.
        height = (std::floor(steps) + glm::smoothstep(0.3f, 0.8f, glm::fract(steps))) * terrace;
        height += 0.7f * GroundNoise(place, 7, seed + 4);
    });
}

Vector3 Terrain::NormalAt(const Vector2& place) const {
    // The difference between one cell before and one cell behind, hence the 2 * cell upwards.
    // Ground that rises 3 metres per cell of 3 along x gives (-6, 6, 0), a slope of 45 degrees.
    const auto fall = [&](const Vector2& step) { return HeightAt(place - step) - HeightAt(place + step); };
    return Normalized(Vector3(fall({cell, 0}), 2 * cell, fall({0, cell})));
}

void Terrain::PlaceStanding() {
    for (const Ref<SceneObject>& group : standing) {
        if (!group) continue;
        for (SceneObject* thing : group->Children()) {
            const Vector3 place = thing->Position();
            // The thing's own y is kept as its height over the ground, so a second run would lift
            // it twice. It must move before its footprints are taken, as they use its place in the
            // world.
            thing->SetPosition(place + UP * HeightAt({place.x, place.z}));
        }
        for (MeshRenderer* renderer : group->GetAllBelow<MeshRenderer>(true)) AddFootprints(*renderer);
    }
}

void Terrain::AddFootprints(const MeshRenderer& renderer) {
    if (!renderer.castsShadows || !renderer.mesh) return;
    // Its boxes, if it has any: a crane stands on its legs, not on all that its boom covers.
    std::vector<Bounds> parts;
    for (const BoxCollider* box : renderer.Object().GetAll<BoxCollider>())
        parts.push_back({box->Center(), box->Size() / 2.0f});
    if (parts.empty()) parts.push_back(renderer.mesh->bounds);
    for (const Bounds& part : parts) {
        const Bounds placed = part.Transformed(renderer.Object().ToWorld());
        // Only the ground under the middle of the part counts, with a metre to spare: over ground
        // at 5, a part whose lowest point is 5.8 leaves a footprint, one at 6.2 does not.
        const bool touchesGround = placed.Min().y < HeightAt({placed.center.x, placed.center.z}) + 1;
        if (touchesGround) footprints.emplace_back(renderer.Object().ToWorld(), part);
    }
}

std::array<std::uint32_t, 6> Terrain::Cut(int x, int z, const std::array<std::uint32_t, 4>& corners) const {
    // Along the more level diagonal, or cliffs would have saw teeth.
    const auto [a, b, c, d] = corners;
    // The corners a and c lie on one diagonal, b and d on the other. With b at 4 and the rest at
    // 0, the cut runs from a to c. Equal differences take b to d.
    if (std::abs(heights.At(x, z) - heights.At(x + 1, z + 1)) < std::abs(heights.At(x, z + 1) - heights.At(x + 1, z))) {
        return {a, b, c, a, c, d};
    }
    return {a, b, d, b, c, d};
}

void Terrain::MakeCollider() {
    // By default (480 - 336) / 2 / 3 = 24, so the points 24 to 136 are solid. The upper limit
    // leaves at least one cell, the lower one takes the whole terrain when `solidSize` is greater
    // than `size`.
    const int first = std::clamp(Floor((size - solidSize) / 2 / cell), 0, heights.Side() / 2 - 1);
    const int last = heights.Side() - 1 - first;
    const auto row = static_cast<std::uint32_t>(last - first + 1);
    std::vector<Vector3> vertices;
    std::vector<std::uint32_t> indices;
    for (int z = first; z <= last; ++z) {
        for (int x = first; x <= last; ++x) {
            const auto own = static_cast<std::uint32_t>(vertices.size());
            const Vector2 place = heights.PlaceOf(x, z);
            vertices.emplace_back(place.x, heights.At(x, z), place.y);
            // Points on the last column and row only close the cells before them. For the others,
            // `own + row` is the neighbour at z + 1, which the next row will add.
            if (x == last || z == last) continue;
            std::ranges::copy(Cut(x, z, {own, own + row, own + row + 1, own + 1}), std::back_inserter(indices));
        }
    }
    for (std::size_t kind = 0; kind < strewn.size(); ++kind) {
        for (const Matrix4& place : places[kind]) {
            if (std::max(std::abs(place[3].x), std::abs(place[3].z)) > solidSize / 2) continue;
            AddTrunk(vertices, indices, place, strewn[kind].trunk, strewn[kind].mesh->bounds.Max().y * 0.9f);
        }
    }
    Object().Add<MeshCollider>().SetTriangles(std::make_shared<CollisionMesh>(std::move(vertices), std::move(indices)));
}

} // namespace engine
