// Where rocks and plants stand: the same in every copy of the game.
#include "engine/scenery/Terrain.h"

namespace engine {

// Seen from above as a turned rectangle: `right` is the direction of its x axis on the ground, and
// the lengths of the columns bring the scale into `half`.
Terrain::Footprint::Footprint(const Matrix4& place, const Bounds& bounds)
    : right(Normalized(Vector2(place[0].x, place[0].z))),
      half(bounds.extents * Vector3(glm::length(place[0]), glm::length(place[1]), glm::length(place[2]))) {
    const Vector3 center = TransformPoint(place, bounds.center);
    middle = {center.x, center.z};
}

float Terrain::Footprint::DistanceTo(const Vector2& point) const {
    const Vector2 away = point - middle;
    // The point in the footprint's own axes. Inside, the result is 0; with halves of 2 and 1, a
    // point 5 off along both axes is (3, 4) away, thus 5 m.
    const Vector2 own(glm::dot(away, right), away.y * right.x - away.x * right.y);
    return glm::length(glm::max(glm::abs(own) - Vector2(half.x, half.z), 0.0f));
}

bool Terrain::Suits(const Habitat& habitat, const Vector2& place) const {
    const auto isWithin = [](float value, const Vector2& range) { return value >= range.x && value <= range.y; };
    // Clump from 0 to 1 is stretched over -1 to 1: 0.5 asks for a patchiness of at least 0.
    return isWithin(HeightAt(place), habitat.height) && (!habitat.where || habitat.where->Cover(place) >= 0.5f) &&
           Patchiness(place) >= habitat.clump * 2 - 1 && isWithin(Angle(NormalAt(place), UP), habitat.slope);
}

Asset<Texture> Terrain::MapOf(const Habitat& habitat, const Bounds& box) const {
    constexpr int SIDE = 320;
    constexpr Texture::Pixel FREE{255, 255, 255, 255};
    constexpr Texture::Pixel TAKEN{0, 0, 0, 255};
    const float margin = size / SIDE / 2; // values stand at the middles of the pixels
    GroundGrid<Texture::Pixel> map(size - 2 * margin, SIDE);
    map.Change([&](Texture::Pixel& pixel, const Vector2& place) {
        pixel = box.Contains({place.x, box.center.y, place.y}) && Suits(habitat, place) ? FREE : TAKEN;
    });
    // From here on pixels are taken but never freed, and a taken one isn't tested again.
    const auto take = [&](const std::pair<Vector2, Vector2>& reach, const auto& isTaken) {
        const auto mark = [&](Texture::Pixel& pixel, const Vector2& place) {
            if (pixel == FREE && isTaken(place)) pixel = TAKEN;
        };
        map.Change(mark, reach);
    };
    for (const Stroke& stroke : strokes) {
        // Lower than the 0.5 in IsFree, so the picture keeps a little farther from strokes than
        // the strewing does.
        if (stroke.isClear) take(stroke.Reach(), [&](const Vector2& place) { return stroke.Cover(place) > 0.3f; });
    }
    for (const Footprint& footprint : footprints) {
        const float reach = glm::length(footprint.half) + margin;
        // Half a pixel of margin, so that a footprint also takes pixels whose middle it just
        // misses.
        take({footprint.middle - reach, footprint.middle + reach},
             [&](const Vector2& place) { return footprint.DistanceTo(place) <= margin; });
    }
    const auto picture = std::make_shared<Texture>(SIDE, SIDE, Texture::Format::RGB24);
    picture->wrap = Texture::Wrap::Clamp;
    picture->SetPixels(map.Values());
    return picture;
}

bool Terrain::IsFree(const Strewn& kind, const Vector2& place) const {
    constexpr float ROOM_BESIDE_TRUNKS = 3; // metres
    if (!Suits(kind, place)) return false;
    const auto isKeptClear = [&](const Stroke& stroke) { return stroke.isClear && stroke.Cover(place) > 0.5f; };
    const auto isTaken = [&](const Footprint& footprint) {
        // Inside the distance is 0, which counts as taken; kinds with a trunk need 3 m of room as
        // well.
        return footprint.DistanceTo(place) <= (kind.trunk > 0 ? ROOM_BESIDE_TRUNKS : 0);
    };
    return std::ranges::none_of(strokes, isKeptClear) && std::ranges::none_of(footprints, isTaken);
}

void Terrain::Strew(std::size_t number) {
    constexpr std::int64_t TRIES_FOR_EACH = 40;
    const Strewn& kind = strewn[number];
    if (!kind.mesh) return;
    const Vector2 half((kind.reach > 0 ? solidSize : size) / 2); // nobody gets near the small ones farther out
    const auto [min, max] = kind.where ? kind.where->Reach() : std::pair(-half, half);
    std::vector<Matrix4>& found = places[number];
    // Gives up after 40 tries for each wanted piece, so a crowded or narrow habitat may end up
    // with fewer.
    for (std::int64_t i = 0; i < kind.count * TRIES_FOR_EACH && int(found.size()) < kind.count; ++i) {
        // Depends on the try, the kind's number and the seed alone, so the same input gives the
        // same places. Four numbers belong to a kind: kind 2 has 8 to 11.
        const auto chance = [&](int property) { return Scatter(i, std::int64_t(number) * 4 + property, seed); };
        const Vector2 place = glm::mix(min, max, Vector2(chance(0), chance(1)));
        if (!IsFree(kind, place)) continue;
        const float sunk = Angle(NormalAt(place), UP) * 0.03f; // so that nothing hangs in the air on a slope
        // Squaring favours the lower end of the scale: a chance of 0.5 goes a quarter of the way.
        found.push_back(Matrix({place.x, HeightAt(place) - sunk, place.y}, FromEuler(0, 360 * chance(2), 0),
                               Vector3(glm::mix(kind.scale.x, kind.scale.y, chance(3) * chance(3)))));
    }
}

} // namespace engine
