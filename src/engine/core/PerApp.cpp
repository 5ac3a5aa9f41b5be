/*
 * Keeps the values of each App in a table indexed by a number that all Apps share, and drops them
 * newest first.
 */
#include "engine/core/PerApp.h"

#include <atomic>
#include <utility>

#include "engine/core/App.h"

namespace engine {

PerAppValues& PerAppValues::Current() { return App::Current().values; }

PerAppValues::~PerAppValues() { Clear(); }

void PerAppValues::Clear() {
    while (!order.empty()) {
        const std::size_t number = order.back();
        // The entry leaves both lists before its drop runs, so a destructor that uses the same
        // value again gets a new one, which this loop then drops too.
        order.pop_back();
        const Kept kept = std::exchange(values[number], {});
        kept.drop(kept.value);
    }
}

void* PerAppValues::Keep(std::atomic<std::size_t>& number, void* value, void (*drop)(void*)) {
    static std::atomic<std::size_t> last{0};
    std::size_t own = number;
    if (own == 0) {
        const std::size_t drawn = ++last;
        // A lost exchange loads the winner's number into `own`; the drawn one stays unused.
        own = number.compare_exchange_strong(own, drawn) ? drawn : own; // another thread's App may have been first
    }
    if (own >= values.size()) values.resize(own + 1);
    values[own] = {value, drop};
    order.push_back(own);
    return value;
}

} // namespace engine
