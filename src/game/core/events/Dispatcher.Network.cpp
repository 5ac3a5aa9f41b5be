/*
 * Carries events between the players of a room. `Send` splits a target into local delivery and a
 * network raise, for which `SendToNetwork` packs the id and the payload's bytes into a
 * `NetworkEventAdapter`. On the way in, `OnNetworkEvent` filters twice: `IsAccepted` judges id and
 * sender before the payload is read, and `MaySay` judges the contents afterwards. What passes both
 * is delivered like a local event, but under the sender's number.
 */
#include "game/core/events/Dispatcher.h"
#include "engine/core/Time.h"
#include "engine/rooms/Rooms.h"
#include "engine/value/ByteReader.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/net/TankData.h"
#include "game/core/events/NetworkEventAdapter.h"

namespace game {

using namespace engine;

void Dispatcher::StartListening() { Rooms::Raised().Add(On<&Dispatcher::OnNetworkEvent>(this)); }

void Dispatcher::Send(EventId id, const EventInfo& info, EventTargetType target, int specificId) {
    CheckPayload(id, &info);
    // True when local delivery is all that is needed, so nothing is raised. Online, `ToAllInOrder`
    // is not among these cases: it skips the direct delivery below and is raised to
    // `Receivers::All`.
    const bool isForMe = target == EventTargetType::Local ||
                         (target == EventTargetType::ToSpecific && specificId == Rooms::LocalPlayer()->id) ||
                         (target == EventTargetType::ToMaster && Rooms::IsMaster()) ||
                         (target == EventTargetType::ToAllInOrder && Rooms::IsOffline());
    if (isForMe || target == EventTargetType::ToAll) SendLocalEvent(id, &info);
    // This is a range check on the enumerators, so their order matters: a new target that should
    // travel has to stand between these two.
    const bool travels = target >= EventTargetType::ToAll && target <= EventTargetType::ToAllInOrder;
    if (!isForMe && travels) SendToNetwork(id, info, target, specificId);
}

void Dispatcher::SendToNetwork(EventId id, const EventInfo& info, EventTargetType target, int specificId) {
    RaiseOptions options;
    if (target == EventTargetType::ToMaster) options.receivers = Receivers::Master;
    if (target == EventTargetType::ToAllInOrder) options.receivers = Receivers::All;
    if (target == EventTargetType::ToSpecific) {
        if (!Rooms::InRoom()) {
            Log::Warning("Dispatcher: {} for player {} was not sent: there is no room", NameOf(id), specificId);
            return;
        }
        // The master is addressed by role even when he was named by number, which also keeps such
        // an event out of the trace below.
        if (specificId == Rooms::MasterId()) {
            options.receivers = Receivers::Master;
        } else {
            options.receivers = Receivers::Players;
            options.players = {specificId};
        }
    }
    // For `ToAll` the local handlers have already run by now, so a payload that can't be
    // serialized still reaches this player.
    const auto bytes = info.Serialize();
    if (!bytes) {
        Log::Error("Dispatcher: the payload of {} can't travel", NameOf(id));
        return;
    }
    if (IsTraced(id) && options.receivers != Receivers::Master) {
        const bool isForOne = options.receivers == Receivers::Players;
        Log::Info("<color=green>Sending Event TO {}: ({}). EventInfo = {}{}</color>",
                  isForOne ? fmt::format("CLIENT#{}", specificId) : "OTHER CLIENTS", static_cast<int>(id),
                  info.ToString(), isForOne ? fmt::format(" at {}", Time::Now()) : "");
    }
    Rooms::Raise(DISPATCHER_EVENT_CODE, Value::Box(NetworkEventAdapter{static_cast<int>(id), *bytes}), options);
}

namespace {

/// Any player of the room can send any event; taken are those that travel, from whom they may come.
bool IsAccepted(EventId id, const MessageInfo& message) {
    const EventSender* sender = FindEventSender(id);
    if (!sender) return false;
    // Sender 0 stands for no player of a room and is accepted only offline.
    if (message.sender == 0) return Rooms::IsOffline();
    switch (*sender) {
        case EventSender::AnyPlayer:
        case EventSender::HimselfOrMaster:
        case EventSender::Himself: return true; // asked again when the payload has been read
        case EventSender::Master: return message.wasMaster;
        // Another player may send this only to the master: a client that isn't master takes it
        // from the master alone.
        case EventSender::MasterOrToHim: return message.wasMaster || Rooms::IsMaster();
    }
    return false;
}

// The fold compares the payload's exact type with each listed one, so at most one cast is made;
// with no match the result is empty.
template <class... Payloads>
std::optional<int> FirstInt(const EventInfo& info) {
    std::optional<int> first;
    ((typeid(info) == typeid(Payloads) ? void(first = As<Payloads>(&info).int1) : void()), ...);
    return first;
}

/// The player who acts: the taker of a bonus, else the one named first, by id or `TankData`.
int SpeakerOf(EventId id, const EventInfo& info) {
    // In `TryingTakeItem` the player stands second: a payload of 5 and 9 is spoken by 9, where
    // another event with the same payload type would give 5.
    if (id == EventId::TryingTakeItem) return As<EventInfo_II>(&info).int2;
    if (const auto number =
            FirstInt<EventInfo_I, EventInfo_II, EventInfo_III, EventInfo_IIV, EventInfo_IIIV, EventInfo_IE>(info))
        return *number;
    // A payload that is none of the types above has to be an `EventInfo_U` with the player in its
    // first value.
    const Value& first = As<EventInfo_U>(&info)[0];
    const auto* data = first.Unbox<TankData>();
    return data ? data->playerId : first.AsInt();
}

/// A player is paid for the damage that is dealt in his name, so the master speaks only for bots. No hit heals.
bool MayDeal(const EventInfo_U& hit, const MessageInfo& message) {
    // Damage 40 by attacker 7 is accepted from player 7, and from the master only if 7 is a bot's
    // id; damage -40 is refused from both.
    const int damage = hit[1].AsInt(), attacker = hit[2].AsInt();
    return damage >= 0 && (attacker == message.sender || (message.wasMaster && BotDispatcher::IsBotId(attacker)));
}

bool MaySay(EventId id, const EventInfo& info, const MessageInfo& message) {
    if (id == EventId::ShellHit || id == EventId::TankTakesDamage) return MayDeal(As<EventInfo_U>(&info), message);
    if (id == EventId::ItemTaken) return As<EventInfo_III>(&info).int2 >= 0; // a bonus takes nothing away
    // The pointer can't be null here, since `IsAccepted` has already refused ids without a sender
    // rule.
    const EventSender sender = *FindEventSender(id);
    const bool mustBeHis =
        sender == EventSender::Himself || (sender == EventSender::HimselfOrMaster && !message.wasMaster);
    return !mustBeHis || SpeakerOf(id, info) == message.sender;
}

} // namespace

void Dispatcher::OnNetworkEvent(std::uint8_t code, const Value& content, const MessageInfo& message) {
    if (code != DISPATCHER_EVENT_CODE) return;
    const auto* adapter = content.Unbox<NetworkEventAdapter>();
    if (!adapter) return;
    const auto id = static_cast<EventId>(adapter->eventId);
    const auto refuse = [&] {
        Log::Warning("Dispatcher: event {} from player {} was refused", NameOf(id), message.sender);
    };
    // Comes before the payload is read, so the bytes of an event that may not come from this
    // sender are never parsed.
    if (!IsAccepted(id, message)) return refuse();
    const std::unique_ptr<EventInfo> info = EventInfo::CommonDeserialize(adapter->eventId, adapter->payload);
    if (!info) return;
    if (!MaySay(id, *info, message)) return refuse();
    if (IsTraced(id)) Log::Info("<color=green>FROM NETWORK:</color>");
    // Passing the sender on lets `SendLocalEvent` publish it in `senderId` while the handlers run.
    SendLocalEvent(id, info.get(), message.sender);
}

} // namespace game
