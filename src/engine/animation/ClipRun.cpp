/*
 * Keeps the time of one clip and finds the events between its old and new time. A looping run lets
 * its time grow over all loops and folds it into the clip only to show it; any other is held
 * between 0 and the length and is over at the end it was heading for. Advance and Show read the
 * clip unchecked, so a default-made run must not be given to them.
 */
#include "engine/animation/ClipRun.h"

#include <cmath>

namespace engine {

namespace {
constexpr double SHORTEST_LOOP = 0.001;
constexpr double MOST_LOOPS = 100; ///< in one step: a wild speed must not stop the game
} // namespace

// A shorter clip does not loop, since Pass and Show divide by the length. The check reads the
// member, because the parameter has been moved from by then.
ClipRun::ClipRun(Asset<Clip> clip, bool loops, Pose& pose)
    : clip(std::move(clip)), loops(loops && this->clip->length >= SHORTEST_LOOP) {
    binding = pose.Bind(*this->clip);
}

void ClipRun::Advance(double seconds, std::vector<ClipEvent>& passed) {
    if (!std::isfinite(time)) time = 0;
    if (isOver || seconds == 0 || !std::isfinite(seconds)) return;
    const double length = std::max(clip->length, 0.0f);
    const double from = time;
    if (loops) {
        // A clip of 2 seconds moves by at most 200 in one step, which also bounds the search
        // through the loops in Pass.
        time += std::clamp(seconds, -MOST_LOOPS * length, MOST_LOOPS * length);
    } else {
        time = std::clamp(time + seconds, 0.0, length);
        // The exact comparison holds because clamp gives back the bound itself.
        isOver = time == (seconds > 0 ? length : 0);
    }
    if (!clip->events.empty()) Pass(from, time, passed);
}

void ClipRun::Pass(double from, double to, std::vector<ClipEvent>& passed) const {
    const double length = clip->length;
    const bool isForward = to >= from;
    const auto comesBy = [&](double at) {
        // The moment itself belongs to the step that begins there, at the end of the clip to the last one.
        if (isOver && at == to) return true;
        return isForward ? from <= at && at < to : to < at && at <= from;
    };
    std::vector<std::pair<double, const ClipEvent*>> found;
    // One loop more, for events at the very end of a clip: with length 2 and a step from 4 to 4.5,
    // an event at 2 comes by at 4 as part of loop 1, while floor alone would begin at loop 2.
    const double firstLoop = loops ? std::floor(std::min(from, to) / length) - 1 : 0;
    const double lastLoop = loops ? std::floor(std::max(from, to) / length) : 0;
    for (double loop = firstLoop; loop <= lastLoop; ++loop) {
        for (const ClipEvent& event : clip->events) {
            const double at = loop * length + event.time;
            if (event.time >= 0 && event.time <= length && comesBy(at)) found.emplace_back(at, &event);
        }
    }
    // The clip may list its events in any order; those of the same moment keep the order of the
    // list.
    std::stable_sort(found.begin(), found.end(),
                     [&](const auto& a, const auto& b) { return isForward ? a.first < b.first : b.first < a.first; });
    for (const auto& [at, event] : found) passed.push_back(*event);
}

void ClipRun::Show(Pose& pose, float weight) const {
    const double length = clip->length;
    // Rounding down also serves times below 0: with length 2, -0.5 lies in loop -1 and gives 1.5.
    const double inClip = loops ? time - std::floor(time / length) * length : time;
    pose.Add(*clip, binding, static_cast<float>(inClip), weight);
}

} // namespace engine
