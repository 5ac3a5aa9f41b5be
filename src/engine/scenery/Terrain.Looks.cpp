// What only the eye needs of the ground: its picture and its tiles.
#include "engine/scenery/Terrain.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/Quality.h"
#include "engine/scenery/GroundTile.h"

namespace engine {
namespace {

constexpr int PICTURE_SIDE = 1024;
constexpr int TILE_CELLS = 32;
constexpr float STEEPEST_GROUND = 0.3f; ///< in the cliff program's measure, where its rock begins
// Indexes `painted`, `materials` and the submeshes of a tile alike, so their orders have to agree.
enum TerrainPart { GENTLE, STEEP };

} // namespace

// Strewing comes first, because PaintGround darkens the ground around what stands in `places`.
// Kinds with a trunk are passed over here; their places have to be filled beforehand to get a rim.
// The picture in turn must be there before the materials take it.
void Terrain::MakeLooks() {
    for (std::size_t kind = 0; kind < strewn.size(); ++kind) {
        if (strewn[kind].trunk <= 0) Strew(kind);
    }
    const Asset<Texture> picture = PaintGround();
    for (std::size_t part = 0; part < std::min(painted.size(), materials.size()); ++part) {
        if (!materials[part]) continue;
        // A copy, so that the material it came from doesn't get this terrain's picture.
        painted[part] = materials[part]->Copy();
        painted[part]->SetMainTexture(picture);
    }
    for (int z = 0; z + 1 < heights.Side(); z += TILE_CELLS) {
        for (int x = 0; x + 1 < heights.Side(); x += TILE_CELLS) tiles.push_back(MakeTile(x, z));
    }
}

// Works in layers: noise on a coarse grid, ground colours, strokes in their order, so that later
// ones cover earlier ones, and last the dark rims.
Asset<Texture> Terrain::PaintGround() const {
    // Noise is dear and smooth: a coarser grid holds it. Its values are ragged borders, patches, hollows and hills.
    GroundGrid<Vector4> noises(size, PICTURE_SIDE / 3);
    noises.Change([&](Vector4& noise, const Vector2& place) {
        const float height = HeightAt(place);
        float around = 0;
        for (const Vector2& step : {Vector2(7, 0), Vector2(-7, 0), Vector2(0, 7), Vector2(0, -7)}) {
            around += std::max(HeightAt(place + step) - height, 0.0f);
        }
        // Higher neighbours darken a hollow: 8 m in all give 0.16, and from 11 m on it stays at
        // 0.22.
        noise = {GroundNoise(place, 7, seed + 6), Patchiness(place), std::min(around * 0.02f, 0.22f),
                 glm::smoothstep(4.0f, 14.0f, height)};
    });
    // At the middles of the pixels. The alpha carries the noise of borders on to the strokes.
    GroundGrid<Color> colors(size * (PICTURE_SIDE - 1) / PICTURE_SIDE, PICTURE_SIDE);
    const auto mottled = [](const Color& color, float noise) {
        return Color(Vector3(color) * (1 + noise * 0.04f), noise);
    };
    colors.Change([&](Color& color, const Vector2& place) {
        const Vector4 noise = noises.Sample(place);
        color = glm::mix(groundColor, patchColor, glm::smoothstep(0.02f, 0.14f, noise.y + noise.x * 0.22f));
        color = mottled(glm::mix(color, hillColor, noise.w) * (1 - noise.z), noise.x);
    });
    for (const Stroke& stroke : strokes) {
        if (!stroke.color) continue;
        const auto paint = [&](Color& color, const Vector2& place) {
            // `mottled` writes the same alpha that is there already, so mixing leaves the noise
            // intact for the next stroke.
            color = glm::mix(color, mottled(*stroke.color, color.a), stroke.Cover(place, color.a) * stroke.color->a);
        };
        colors.Change(paint, stroke.Reach());
    }

    // All that stands on the ground sits in a soft dark rim, also where no shadows are drawn. Rims don't add up,
    // or the many pieces of a fence would stand on black.
    GroundGrid<float> shades(size * (PICTURE_SIDE - 1) / PICTURE_SIDE, PICTURE_SIDE);
    const auto darken = [&](Footprint footprint) {
        // Taller things get wider rims: half a height of 2 and half widths of 1 give 3.3 + 0.3 =
        // 3.6 m. It is taken before the footprint shrinks, which lets the dark begin under the
        // thing itself.
        const float rim =
            std::min(footprint.half.y * 1.4f + 0.5f, 3.5f) + 0.3f * std::min(footprint.half.x, footprint.half.z);
        footprint.half *= Vector3(0.75f);
        const float reach = std::hypot(footprint.half.x, footprint.half.z) + rim;
        const auto shade = [&](float& depth, const Vector2& place) {
            depth = std::max(depth, 1 - glm::smoothstep(0.0f, rim, footprint.DistanceTo(place)));
        };
        shades.Change(shade, {footprint.middle - reach, footprint.middle + reach});
    };
    std::ranges::for_each(footprints, darken);
    for (std::size_t kind = 0; kind < strewn.size(); ++kind) {
        if (strewn[kind].reach > 0) continue;
        for (const Matrix4& place : places[kind]) {
            const Bounds& bounds = strewn[kind].mesh->bounds;
            darken({place, {bounds.center, bounds.extents * Vector3(0.5f, 1, 0.5f)}}); // they are round
        }
    }

    const auto picture = std::make_shared<Texture>(PICTURE_SIDE, PICTURE_SIDE, Texture::Format::RGB24);
    picture->wrap = Texture::Wrap::Clamp;
    std::vector<Color> pixels = colors.Values();
    // A full shade leaves 0.7 of the red, 0.69 of the green and 0.74 of the blue, thus a slightly
    // bluish dark.
    for (std::size_t i = 0; i < pixels.size(); ++i)
        pixels[i] *= 1.0f - Color(0.3f, 0.31f, 0.26f, 0) * shades.Values()[i];
    picture->SetPixels(pixels);
    return picture;
}

// Neighbouring tiles share their border points, and normals come from the place rather than the
// triangles, so that both sides agree there. A full tile has 33 points and 32 cells a side; those
// at the far borders may have fewer.
Asset<Mesh> Terrain::MakeTile(int firstX, int firstZ) const {
    const int lastX = std::min(firstX + TILE_CELLS, heights.Side() - 1);
    const int lastZ = std::min(firstZ + TILE_CELLS, heights.Side() - 1);
    const auto row = static_cast<std::uint32_t>(lastX - firstX + 1);
    const auto mesh = std::make_shared<GroundTile>(row);
    for (int z = firstZ; z <= lastZ; ++z) {
        for (int x = firstX; x <= lastX; ++x) {
            const Vector2 place = heights.PlaceOf(x, z);
            mesh->vertices.emplace_back(place.x, heights.At(x, z), place.y);
            mesh->normals.push_back(NormalAt(place));
            mesh->uvs[0].emplace_back(place / size + 0.5f, 1 - glm::smoothstep(0.68f, 0.95f, mesh->normals.back().y),
                                      0);
        }
    }
    mesh->submeshes.resize(painted.size());
    for (int z = firstZ; z < lastZ; ++z) {
        for (int x = firstX; x < lastX; ++x) {
            // Points run along x first: in a row of 33, cell (1, 2) of the tile has the corners
            // 67, 100, 101 and 68.
            const std::uint32_t own = std::uint32_t(z - firstZ) * row + std::uint32_t(x - firstX);
            const std::array corners{own, own + row, own + row + 1, own + 1};
            // One steep corner is enough, so that the rock can fade out within the steep part
            // instead of ending at a cell's edge.
            const bool isSteep =
                std::ranges::any_of(corners, [&](auto i) { return mesh->uvs[0][i].z > STEEPEST_GROUND; });
            std::ranges::copy(Cut(x, z, corners), std::back_inserter(mesh->submeshes[isSteep ? STEEP : GENTLE]));
        }
    }
    mesh->RecalculateBounds();
    return {mesh};
}

void Terrain::Draw(DrawList& list) {
    for (const Asset<Mesh>& tile : tiles) {
        for (const TerrainPart part : {GENTLE, STEEP}) {
            if (!tile->submeshes[part].empty())
                list.meshes.push_back({tile, part, painted[part], Matrix4(1), part == STEEP});
        }
    }
    // Small things thin out with the quality, and shrink away towards their reach instead of popping up.
    const Vector3 eye = list.camera.Object().Position();
    const float share = float(Quality::Level() + 1) / Quality::NAMES.size();
    for (std::size_t number = 0; number < places.size(); ++number) {
        const Strewn& kind = strewn[number];
        const bool isSmall = kind.reach > 0;
        // Strew finds its places by chance over the whole area, so the first ones are spread as
        // widely as the rest. With three levels the lowest draws a third, rounded up.
        const std::size_t count = isSmall ? Ceil(float(places[number].size()) * share) : places[number].size();
        for (const Matrix4& place : std::span(places[number]).first(count)) {
            // Full size up to four fifths of the reach: with 50 m it is 1 at 40, 0.5 at 45 and 0
            // at 50.
            const float grown =
                isSmall ? std::min((1 - glm::distance(Vector3(place[3]), eye) / kind.reach) * 5, 1.0f) : 1;
            if (grown <= 0) continue;
            const Matrix4 matrix(place[0] * grown, place[1] * grown, place[2] * grown, place[3]);
            list.meshes.push_back({kind.mesh, 0, kind.material, matrix, !isSmall});
        }
    }
}

} // namespace engine
