#pragma once
#include "engine/core/PerApp.h"
#include "engine/render/Gizmos.h"

namespace engine {

/// Lines that any code can leave in the world for a while. Only a `MarkerView` shows them.
class DebugLines {
public:
    /// For so many seconds of game time; with 0 for this frame.
    static void Add(const Gizmos::Stroke& line, double seconds);
    static std::vector<Gizmos::Stroke> Visible();

private:
    struct Line {
        Gizmos::Stroke stroke;
        double end = 0;
    };

    static void Sweep();

    static inline PerApp<std::vector<Line>> lines;
};

} // namespace engine
