#pragma once

namespace engine {

/// What the graphics device was asked to do, shadows included.
struct DrawCounts {
    int draws = 0;
    int triangles = 0;

    void Add(int trianglesOfOneDraw) {
        ++draws;
        triangles += trianglesOfOneDraw;
    }
};

} // namespace engine
