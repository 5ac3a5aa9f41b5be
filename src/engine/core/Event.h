#pragma once
#include <cstddef>
#include <vector>

#include "engine/core/Handler.h"
#include "engine/core/Log.h"

namespace engine {

/// A list of handlers that may change while it is raised: added ones are reached in the same raising, removed ones are
/// not called. A handler that throws is logged and the next one runs.
template <class... Args>
class Event {
public:
    Event() = default;
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;

    void Add(const Handler<Args...>& handler) { handlers.push_back(handler); }
    /// Removes the last one that equals `handler`.
    void Remove(const Handler<Args...>& handler) {
        for (std::size_t i = handlers.size(); i-- > 0;) {
            if (!(handlers[i] == handler)) continue;
            handlers[i] = {};
            mustSweep = true;
            break;
        }
        if (depth == 0) Sweep();
    }
    void Clear() {
        for (auto& handler : handlers) handler = {};
        mustSweep = true;
        if (depth == 0) Sweep();
    }
    bool Has(const Handler<Args...>& handler) const {
        return std::find(handlers.begin(), handlers.end(), handler) != handlers.end();
    }
    bool IsEmpty() const {
        return std::all_of(handlers.begin(), handlers.end(), [](const auto& handler) { return handler.IsOver(); });
    }

    void Raise(Args... args) {
        ++depth;
        for (std::size_t i = 0; i < handlers.size(); ++i) {
            try {
                for (; i < handlers.size(); ++i) {
                    const Handler<Args...> handler = handlers[i];
                    if (handler.IsOver()) {
                        mustSweep = true;
                    } else {
                        handler(args...);
                    }
                }
            } catch (...) {
                LogCaught("event handler");
            }
        }
        if (--depth == 0) Sweep();
    }

private:
    void Sweep() {
        if (!mustSweep) return;
        mustSweep = false;
        std::erase_if(handlers, [](const auto& handler) { return handler.IsOver(); });
    }

    std::vector<Handler<Args...>> handlers;
    int depth = 0;
    bool mustSweep = false;
};

} // namespace engine
