/*
 * Steers the Walker along a path that is searched anew on a timer, and draws dots along what is
 * left of it. Search replaces the path and nextCorner together, and the two frame methods rely on
 * that.
 */
#include "app/ground/Seeker.h"

#include "engine/core/App.h"
#include "engine/math/Matrices.h"
#include "engine/render/Rendering.h"

using namespace engine;

namespace ground {

namespace {

constexpr float NEAR = 0.6f; ///< metres at which a corner counts as reached
constexpr float DOT_GAP = 0.7f;

float LevelDistance(const Vector3& a, const Vector3& b) { return glm::distance(Vector2(a.x, a.z), Vector2(b.x, b.z)); }

} // namespace

void Seeker::Search() {
    if (goals.empty() || !IsRunning()) return;
    const Vector3 goal = goals[static_cast<std::size_t>(goalsReached) % goals.size()]->Position();
    path = Navigation::FindPath(Object().Position(), goal);
    // Corner 0 is where the path starts, under the figure itself.
    nextCorner = 1;
}

void Seeker::OnFrame() {
    const Vector3 here = Object().Position();
    while (nextCorner < path.corners.size() && LevelDistance(here, path.corners[nextCorner]) < NEAR) ++nextCorner;
    if (nextCorner < path.corners.size()) {
        Object().Get<Walker>()->Go(Normalized(path.corners[nextCorner] - here));
        return;
    }
    Object().Get<Walker>()->Go(Vector3(0));
    // A path that is not complete counts as no goal: the figure stands at its end until the timer
    // searches again. The old path is dropped first, so that its status can't count twice if
    // Search returns early.
    if (path.status == NavPath::Status::Complete) {
        ++goalsReached;
        path = {};
        Search();
    }
}

void Seeker::OnLateFrame() {
    Vector3 from = Object().Position();
    float gap = DOT_GAP;
    for (std::size_t i = nextCorner; i < path.corners.size(); ++i) {
        const Vector3 to = path.corners[i];
        const float length = glm::distance(from, to);
        for (; gap < length; gap += DOT_GAP) {
            const Vector3 place = Lerp(from, to, gap / length);
            Rendering::Draw(dot, Matrix(place, NO_ROTATION, Vector3(0.16f, 0.03f, 0.16f)), dotPaint);
        }
        // Carries the gap over the corner. On a stretch of 1.0 a dot stands at 0.7, the gap grows
        // to 1.4, and the next dot comes 0.4 behind the corner.
        gap -= length;
        from = to;
    }
}

} // namespace ground
