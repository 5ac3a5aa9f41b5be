/*
 * Delivers events to their subscribers, kept by event id in one list for each priority.
 * `SendLocalEvent` goes through these lists from order 0 upward, and `Deliver` calls the handlers
 * of one list until the payload is cancelled. Handlers may subscribe, unsubscribe or send again
 * during a delivery, so each list counts the walks in progress and shrinks only when there are
 * none.
 */
#include "game/core/events/Dispatcher.h"

#include "engine/core/App.h"
#include "engine/device/Device.h"
#include "game/data/options/GameData.h"

namespace game {

using namespace engine;

// Subscriptions made before the instance is claimed are lost, because the table is emptied here; a
// second dispatcher returns first and leaves it alone.
void Dispatcher::OnCreated() {
    if (!ClaimInstance()) return;
    *handlers = {}; // before the game data, whose quality manager subscribes
    StartListening();
    GameData::Init();
    if (!Device::Facts().isDevelopmentBuild) showEventSent = false;
}

void Dispatcher::OnDestroyed() { ReleaseInstance(); }

void Dispatcher::Subscribe(EventId id, const EventSubscribeHandler& handler, int order) {
    if (order < 0 || order >= PRIORITY_COUNT) {
        Log::Error("Dispatcher: incorrect subscribe priority ({})!", order);
        return;
    }
    HandlerList& list = (*handlers)[static_cast<int>(id)][static_cast<std::size_t>(order)];
    // Those of ended components would pile up under an event that is hardly ever sent.
    if (list.walks == 0 && list.handlers.size() == list.handlers.capacity()) list.Sweep();
    // `Deliver` reads the size anew at each step, so a handler added to a list during its delivery
    // is still called in that delivery.
    list.handlers.push_back(handler);
}

void Dispatcher::Unsubscribe(EventId id, const EventSubscribeHandler& handler) {
    const auto priorities = handlers->find(static_cast<int>(id));
    if (priorities == handlers->end()) return;
    // Takes out one entry per priority, so a handler added twice at the same order needs two
    // calls.
    for (HandlerList& list : priorities->second) {
        const auto found = std::find(list.handlers.begin(), list.handlers.end(), handler);
        if (found == list.handlers.end()) continue;
        if (list.walks > 0) {
            *found = {}; // its place stays until the delivery has ended
            list.mustSweep = true;
        } else {
            list.handlers.erase(found);
        }
    }
}

bool Dispatcher::IsTraced(EventId id) {
    const Ref<Dispatcher>& bus = *instance;
    return bus && bus->showEventSent &&
           std::find(bus->eventsToLog.begin(), bus->eventsToLog.end(), id) != bus->eventsToLog.end();
}

bool Dispatcher::Deliver(HandlerList& list, EventId id, const EventInfo* info) {
    bool wasCancelled = false;
    ++list.walks;
    for (std::size_t i = 0; i < list.handlers.size() && !wasCancelled; ++i) {
        // A copy, because the handler may subscribe others and make the vector move its elements
        // while it runs.
        const EventSubscribeHandler handler = list.handlers[i];
        if (handler.IsOver()) {
            list.mustSweep = true;
            continue;
        }
        try {
            handler(id, info);
        } catch (const std::exception& exception) {
            // One failing handler is logged and the rest still get the event.
            Log::Error("Dispatcher event exception ({}).\n{}\n", NameOf(id), exception.what());
        }
        wasCancelled = info && info->Cancelled();
    }
    // Sending the same event from a handler nests the walks; only the outermost one sweeps, and
    // until then the flag stays set.
    if (--list.walks == 0 && std::exchange(list.mustSweep, false)) list.Sweep();
    return !wasCancelled;
}

void Dispatcher::SendLocalEvent(EventId id, const EventInfo* info, int sender) {
    if (IsTraced(id)) {
        Log::Info("<color=green>Sending Event ({}). EventInfo = {} at {}</color>", NameOf(id),
                  info ? info->ToString() : "", Time::RealNow());
    }
    const auto priorities = handlers->find(static_cast<int>(id));
    if (priorities == handlers->end()) return;
    // Handlers may send events of their own, so the outer sender is put back afterwards: after an
    // inner send, the handlers of an event from player 4 see 4 again.
    const int outerSender = std::exchange(*senderId, sender);
    for (HandlerList& list : priorities->second) {
        if (!list.handlers.empty() && !Deliver(list, id, info)) break;
    }
    *senderId = outerSender;
}

// Only reports a mismatch; the event is sent all the same.
void Dispatcher::CheckPayload(EventId id, const EventInfo* info) {
    if (IsPayloadOf(id, info)) return;
    Log::Error("Dispatcher: {} was sent with another payload than its receivers expect: {}", NameOf(id),
               info ? info->ToString() : "none");
}

void Dispatcher::Send(EventId id) {
    CheckPayload(id, nullptr);
    SendLocalEvent(id, nullptr);
}

} // namespace game
