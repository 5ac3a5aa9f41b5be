/*
 * Advances an App's clocks once a frame and hands out the current App's times in seconds. The
 * counting stays in whole nanoseconds. After a frame has started, physics steps are taken one at a
 * time until they have caught up with game time.
 */
#include "engine/core/Time.h"

#include "engine/core/App.h"
#include "engine/math/Numbers.h"

namespace engine {

std::int64_t Clocks::FromSeconds(double seconds) { return Nearest<std::int64_t>(seconds * SECOND); }

void Clocks::StartFrame(std::int64_t length, std::int64_t longest) {
    ++frame;
    real += length;
    unscaled += length;
    // The cap comes before the scale: 500 ms with a longest of 100 ms and a scale of 2 moves game
    // time by 200 ms.
    const std::int64_t step = Nearest<std::int64_t>(static_cast<double>(std::min(length, longest)) * scale);
    now += step;
    delta = static_cast<float>(ToSeconds(step));
    unscaledDelta = static_cast<float>(ToSeconds(length));
    smoothDelta = frame == 1 ? delta : smoothDelta + 0.2f * (delta - smoothDelta);
}

bool Clocks::TakePhysicsStep() {
    // What is left over counts for later frames: two frames of 30 ms give one step, then two.
    if (stepped + PHYSICS_STEP > now) return false;
    stepped += PHYSICS_STEP;
    return true;
}

namespace {
const Clocks& Current() { return App::Current().clocks; }
} // namespace

double Time::Now() { return Clocks::ToSeconds(Current().now); }
float Time::Delta() { return Current().delta; }
float Time::StepDelta() { return Current().isInPhysicsStep ? FIXED_DELTA : Current().delta; }
float Time::SmoothDelta() { return Current().smoothDelta; }
float Time::UnscaledDelta() { return Current().unscaledDelta; }
double Time::UnscaledNow() { return Clocks::ToSeconds(Current().unscaled); }
float Time::KitDelta() { return std::min(Current().unscaledDelta, 0.1f); }
double Time::RealNow() { return Clocks::ToSeconds(Current().real); }
double Time::SceneNow() { return Clocks::ToSeconds(Current().now - Current().sceneStart); }
std::int64_t Time::Frame() { return Current().frame; }
double Time::Scale() { return Current().scale; }
void Time::SetScale(double scale) {
    // Clamping alone would let NaN through, since comparisons with it are false.
    App::Current().clocks.scale = std::isnan(scale) ? 1 : std::clamp(scale, 0.0, 100.0);
}

} // namespace engine
