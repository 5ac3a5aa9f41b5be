#include "engine/display/FramePace.h"

#include <algorithm>

namespace engine {
namespace {

constexpr double SLOW = 0.2;
constexpr int TELLING = 2; ///< a single slow picture may be a hitch of the machine
constexpr double BETWEEN_HIDDEN_PICTURES = 1;
constexpr double HIDDEN_FRAME = 0.015;
constexpr int FASTEST = 144; ///< frames a second, unless the screen shows more

} // namespace

bool FramePace::IsHidden() const { return slowPictures >= TELLING; }

bool FramePace::WantsPicture(double now, bool isInView) {
    if (isInView) slowPictures = 0;
    return !IsHidden() || now >= lastPicture + BETWEEN_HIDDEN_PICTURES;
}

void FramePace::NotePicture(double start, double end) {
    lastPicture = end;
    if (!IsHidden()) slowPictures = end - start > SLOW ? slowPictures + 1 : 0;
}

double FramePace::Rest(double now, int refreshRate) {
    const double shortest = IsHidden() ? HIDDEN_FRAME : 1.0 / std::max(refreshRate, FASTEST);
    const double rest = std::clamp(lastFrame + shortest - now, 0.0, shortest);
    lastFrame = now + rest;
    return rest;
}

} // namespace engine
