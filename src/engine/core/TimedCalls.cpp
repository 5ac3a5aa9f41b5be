/*
 * Keeps booked calls in a list and runs the due ones in the order of booking. Cancelling only
 * clears the owner of an entry. Such entries are dropped at the end of a run, so positions hold
 * while handlers book or cancel.
 */
#include "engine/core/TimedCalls.h"

#include "engine/core/Event.h"

namespace engine {

void TimedCalls::Add(Component& owner, const Handler<>& call, double delay, double interval) {
    // An interval of 0 becomes 1 ns, since RunDue divides by it; such a call runs once per RunDue.
    booked.push_back({&owner, call, clocks.now + Clocks::FromSeconds(delay),
                      interval < 0 ? ONCE : std::max<std::int64_t>(Clocks::FromSeconds(interval), 1)});
}

void TimedCalls::Cancel(const Component& owner, const Handler<>* call) {
    for (Booked& entry : booked) {
        if (entry.owner == &owner && (!call || entry.call == *call)) entry.owner = nullptr;
    }
}

bool TimedCalls::Has(const Component& owner, const Handler<>& call) const {
    return std::any_of(booked.begin(), booked.end(),
                       [&](const Booked& entry) { return entry.owner == &owner && entry.call == call; });
}

void TimedCalls::RunDue() {
    const std::size_t count = booked.size(); // those added meanwhile wait for the next frame
    for (std::size_t i = 0; i < count; ++i) {
        Booked& entry = booked[i];
        if (!entry.owner || entry.due > clocks.now) continue;
        // Copied, and the entry is not touched after the call: a handler that books another may
        // make the vector move its entries.
        const Handler<> call = entry.call;
        if (entry.interval == ONCE) {
            entry.owner = nullptr;
        } else {
            // Due at 70 with interval 20, now 100: next due at 110.
            entry.due += ((clocks.now - entry.due) / entry.interval + 1) * entry.interval; // missed ones are skipped
        }
        try {
            call();
        } catch (...) {
            LogCaught("timed call");
        }
    }
    std::erase_if(booked, [](const Booked& entry) { return !entry.owner; });
}

} // namespace engine
