/*
 * Splits the time between `Start` and `Stop` among the kinds of controller. Each change closes the
 * running span, adds it to the kind active until then and opens the next. `Stop` closes the last
 * span and turns seconds into shares; until then `Stats` still tells of the run before.
 */
#include "game/net/server/ControllerTracking.h"

#include "engine/core/Time.h"

namespace game {

using namespace engine;

void ControllerTracking::Start() {
    // Ends a run that is still open, so that the handler is not added twice.
    Stop();
    isRunning = true;
    activeTime.clear();
    startTime = activeSince = Time::RealNow();
    active = InputMapping::LastActiveController();
    InputMapping::ActiveControllerChanged().Add(On<&ControllerTracking::OnControllerActive>(this));
}

void ControllerTracking::OnControllerActive(ControllerKind kind) {
    // Taps on the on-screen controls with the mouse stay the mouse's.
    if (active == ControllerKind::Mouse && kind == ControllerKind::Custom) return;
    activeTime[active] += Time::RealNow() - activeSince;
    activeSince = Time::RealNow();
    active = kind;
}

void ControllerTracking::Stop() {
    if (!isRunning) return;
    isRunning = false;
    InputMapping::ActiveControllerChanged().Remove(On<&ControllerTracking::OnControllerActive>(this));
    activeTime[active] += Time::RealNow() - activeSince;
    stats.clear();
    const double whole = Time::RealNow() - startTime;
    for (const auto& [kind, seconds] : activeTime) {
        // 30 seconds out of 120 give 0.25. Leaving out zeros also avoids a division by zero when
        // no time has passed.
        if (seconds > 0) stats[NameOf(kind)] = static_cast<float>(seconds / whole);
    }
}

} // namespace game
