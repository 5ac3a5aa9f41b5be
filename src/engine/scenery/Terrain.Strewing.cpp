// Where rocks and plants stand: the same in every copy of the game.
#include "engine/scenery/Terrain.h"

namespace engine {

Terrain::Footprint::Footprint(const Matrix4& place, const Bounds& bounds)
    : right(Normalized(Vector2(place[0].x, place[0].z))),
      half(bounds.extents * Vector3(glm::length(place[0]), glm::length(place[1]), glm::length(place[2]))) {
    const Vector3 center = TransformPoint(place, bounds.center);
    middle = {center.x, center.z};
}

float Terrain::Footprint::DistanceTo(const Vector2& point) const {
    const Vector2 away = point - middle;
    const Vector2 own(glm::dot(away, right), away.y * right.x - away.x * right.y);
    return glm::length(glm::max(glm::abs(own) - Vector2(half.x, half.z), 0.0f));
}

bool Terrain::IsFree(const Strewn& kind, const Vector2& place) const {
    constexpr float ROOM_BESIDE_TRUNKS = 3; // metres
    const auto isWithin = [](float value, const Vector2& range) { return value >= range.x && value <= range.y; };
    if (!isWithin(HeightAt(place), kind.height) || !isWithin(Angle(NormalAt(place), UP), kind.slope)) return false;
    if (Patchiness(place) < kind.clump * 2 - 1 || (kind.where && kind.where->Cover(place) < 0.5f)) return false;
    const auto isKeptClear = [&](const Stroke& stroke) { return stroke.isClear && stroke.Cover(place) > 0.5f; };
    const auto isTaken = [&](const Footprint& footprint) {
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
    for (std::int64_t i = 0; i < kind.count * TRIES_FOR_EACH && int(found.size()) < kind.count; ++i) {
        const auto chance = [&](int property) { return Scatter(i, std::int64_t(number) * 4 + property, seed); };
        const Vector2 place = glm::mix(min, max, Vector2(chance(0), chance(1)));
        if (!IsFree(kind, place)) continue;
        const float sunk = Angle(NormalAt(place), UP) * 0.03f; // so that nothing hangs in the air on a slope
        found.push_back(Matrix({place.x, HeightAt(place) - sunk, place.y}, FromEuler(0, 360 * chance(2), 0),
                               Vector3(glm::mix(kind.scale.x, kind.scale.y, chance(3) * chance(3)))));
    }
}

} // namespace engine
