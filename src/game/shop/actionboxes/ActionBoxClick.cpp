/*
 * Packs a click into the three values of an event and reads it back, in the fixed order type,
 * lock, unlock that both directions share.
 */
#include "game/shop/actionboxes/ActionBoxClick.h"

namespace game {

using namespace engine;

EventInfo_U ActionBoxClick::ToEvent() const {
    const auto boxed = [](const Callback<>& action) { return action ? Value::Box(action) : Value(); };
    return EventInfo_U({static_cast<int>(type), boxed(lock), boxed(unlock)});
}

ActionBoxClick ActionBoxClick::From(const EventInfo_U& info) {
    // Null from the unboxing becomes an empty callback, so a missing action stays missing.
    const auto unboxed = [](const Value& value) {
        const auto* action = value.Unbox<Callback<>>();
        return action ? *action : Callback<>();
    };
    return {static_cast<ActionBoxType>(info[0].AsInt()), unboxed(info[1]), unboxed(info[2])};
}

} // namespace game
