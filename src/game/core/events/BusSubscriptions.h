#pragma once
#include <utility>
#include <vector>

#include "game/core/events/Dispatcher.h"

namespace game {

/// The subscriptions of one component, so that it names each only once: `Add` at its creation, `Clear` at its end.
class BusSubscriptions {
public:
    void Add(EventId id, const Dispatcher::EventSubscribeHandler& handler, int order = Dispatcher::NORMAL_PRIORITY) {
        Dispatcher::Subscribe(id, handler, order);
        entries.emplace_back(id, handler);
    }
    void Clear() {
        for (const auto& [id, handler] : std::exchange(entries, {})) Dispatcher::Unsubscribe(id, handler);
    }

private:
    std::vector<std::pair<EventId, Dispatcher::EventSubscribeHandler>> entries;
};

} // namespace game
