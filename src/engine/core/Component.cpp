/*
 * Passes a component's enabling and timed calls on to the App of its object, which keeps the
 * lists.
 */
#include "engine/core/Component.h"

#include "engine/core/App.h"
#include "engine/core/Lives.h"
#include "engine/core/TimedCalls.h"

namespace engine {

Component::~Component() = default;

App& Component::HomeApp() const { return object->HomeApp(); }

void Component::SetEnabled(bool enabled) {
    if (isEnabled == enabled) return;
    isEnabled = enabled;
    // Without an object yet, only the flag is kept.
    if (object) HomeApp().lives->Settle(*this);
}

// A negative interval means a single call; Every raises its own to at least 0, so the two can't be
// confused.
void Component::After(double seconds, const Handler<>& call) { HomeApp().timedCalls->Add(*this, call, seconds, -1); }

void Component::Every(double delay, double interval, const Handler<>& call) {
    HomeApp().timedCalls->Add(*this, call, delay, std::max(interval, 0.0));
}

void Component::CancelTimed(const Handler<>& call) { HomeApp().timedCalls->Cancel(*this, &call); }
// Null stands for every timed call of this component.
void Component::CancelTimed() { HomeApp().timedCalls->Cancel(*this, nullptr); }
bool Component::IsTimed(const Handler<>& call) const { return HomeApp().timedCalls->Has(*this, call); }

} // namespace engine
