/*
 * Keeps a list of lines with their end times and drops the outdated ones whenever a line is added
 * or the list is read.
 */
#include "engine/markers/DebugLines.h"

#include "engine/core/Time.h"

namespace engine {

void DebugLines::Add(const Gizmos::Stroke& line, double seconds) {
    Sweep();
    lines->push_back({line, Time::Now() + seconds});
}

std::vector<Gizmos::Stroke> DebugLines::Visible() {
    Sweep();
    std::vector<Gizmos::Stroke> strokes;
    for (const Line& line : *lines) strokes.push_back(line.stroke);
    return strokes;
}

void DebugLines::Sweep() {
    // With 0 seconds the end equals the present time, and the strict comparison keeps the line
    // until the clock moves on.
    std::erase_if(*lines, [](const Line& line) { return line.end < Time::Now(); });
}

} // namespace engine
