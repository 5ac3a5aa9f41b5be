#pragma once
#include <array>
#include <unordered_map>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "game/core/events/EventInfo.h"
#include "game/core/scene/Singleton.h"

namespace engine {
struct MessageInfo;
} // namespace engine

namespace game {

/// The game-wide event bus: parts tell each other by event ids instead of calling each other. It must exist before
/// anyone subscribes or sends, and lives for the whole run.
class Dispatcher : public engine::Component, public Singleton<Dispatcher, SecondCopy::LosesComponent> {
public:
    /// `ToAll` reaches this client at once, `ToAllInOrder` by way of the server: when several players send it, all hear
    /// them in the same order.
    ENUM_IN_CLASS(EventTargetType, int, ToNoone = 0, Local = 1, ToAll = 2, ToOthers = 3, ToSpecific = 4, ToMaster = 5,
                  ToAllInOrder = 6)

    /// `void OnMoney(EventId id, const EventInfo* info)`; the payload may be missing. Parameters may be left out.
    using EventSubscribeHandler = engine::Handler<EventId, const EventInfo*>;

    static constexpr int PRIORITY_COUNT = 5;
    static constexpr int NORMAL_PRIORITY = 3; ///< 0 runs first
    static constexpr std::uint8_t DISPATCHER_EVENT_CODE = 1;

    static void Subscribe(EventId id, const EventSubscribeHandler& handler, int order = NORMAL_PRIORITY);
    static void Unsubscribe(EventId id, const EventSubscribeHandler& handler);

    /// Delivers to this client's handlers, to other players of the room, or both. Another payload than EventId.cpp
    /// tells is an error in the log.
    static void Send(EventId id, const EventInfo& info, EventTargetType target = EventTargetType::Local,
                     int specificId = 0);
    /// To this client's handlers, without a payload.
    static void Send(EventId id);

    /// The player who sent the event being handled; 0 when it came from this client.
    static int SenderId() { return *senderId; }

    bool showEventSent = false;
    std::vector<EventId> eventsToLog;

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(Dispatcher, (engine::Component), (showEventSent, eventsToLog), (), ())

private:
    /// The handlers of one id and priority. They may change during a delivery, like those of an `engine::Event`.
    struct HandlerList {
        std::vector<EventSubscribeHandler> handlers;
        int walks = 0;
        bool mustSweep = false;

        void Sweep() {
            std::erase_if(handlers, [](const EventSubscribeHandler& handler) { return handler.IsOver(); });
        }
    };
    using Priorities = std::array<HandlerList, PRIORITY_COUNT>;

    static void CheckPayload(EventId id, const EventInfo* info);
    static void SendLocalEvent(EventId id, const EventInfo* info, int sender = 0);
    /// False when a handler cancelled the rest.
    static bool Deliver(HandlerList& list, EventId id, const EventInfo* info);
    static void SendToNetwork(EventId id, const EventInfo& info, EventTargetType target, int specificId);
    static bool IsTraced(EventId id);
    void StartListening();
    void OnNetworkEvent(std::uint8_t code, const engine::Value& content, const engine::MessageInfo& message);

    static inline engine::PerApp<std::unordered_map<int, Priorities>> handlers;
    static inline engine::PerApp<int> senderId{0};
};

} // namespace game
