#pragma once
#include <vector>

#include "engine/math/Noise.h"
#include "engine/math/Numbers.h"
#include "engine/math/Vectors.h"

namespace engine {

/// Values at the points of a square grid about the origin, by x and z.
template <class T>
class GroundGrid {
public:
    GroundGrid() = default;
    /// `side` points from rim to rim, at least two.
    GroundGrid(float size, int side) : side(side), cell(size / float(side - 1)), values(std::size_t(side) * side) {}

    int Side() const { return side; }
    const std::vector<T>& Values() const { return values; }
    Vector2 PlaceOf(int x, int z) const { return (Vector2(x, z) - float(side - 1) / 2) * cell; }
    const T& At(int x, int z) const { return values[std::size_t(z) * side + x]; }

    /// Blended between the points; outside, that of the rim.
    T Sample(const Vector2& place) const {
        const Vector2 at = glm::clamp(InCells(place), 0.0f, float(side - 1));
        const int x = std::clamp(Floor(at.x), 0, side - 2);
        const int z = std::clamp(Floor(at.y), 0, side - 2);
        const Vector2 part = at - Vector2(x, z);
        return glm::mix(glm::mix(At(x, z), At(x + 1, z), part.x), glm::mix(At(x, z + 1), At(x + 1, z + 1), part.x),
                        part.y);
    }

    /// Calls `change(value, place)` for the points between these corners, or for all.
    template <class Function>
    void Change(const Function& change,
                const std::pair<Vector2, Vector2>& part = {Vector2(-INFINITY), Vector2(INFINITY)}) {
        const Vector2 from = InCells(part.first);
        const Vector2 to = InCells(part.second);
        const int lastX = std::min(Floor(to.x), side - 1);
        const int lastZ = std::min(Floor(to.y), side - 1);
        for (int z = std::max(Ceil(from.y), 0); z <= lastZ; ++z) {
            for (int x = std::max(Ceil(from.x), 0); x <= lastX; ++x)
                change(values[std::size_t(z) * side + x], PlaceOf(x, z));
        }
    }

private:
    Vector2 InCells(const Vector2& place) const { return place / cell + float(side - 1) / 2; }

    int side = 0;
    float cell = 1;
    std::vector<T> values;
};

/// Hills and dips about `width` metres wide with smaller ones on them, from about -1 to 1.
inline float GroundNoise(const Vector2& place, float width, int seed) {
    const Vector2 at = place / width + Vector2(17.3f, 41.7f) * float(seed);
    const Vector2 turned = Vector2(at.x * 0.8f - at.y * 0.6f, at.x * 0.6f + at.y * 0.8f) * 2.3f;
    return std::clamp((PerlinNoise(at.x, at.y) - 0.5f) * 2 + (PerlinNoise(turned.x, turned.y) - 0.5f), -1.0f, 1.0f);
}

} // namespace engine
