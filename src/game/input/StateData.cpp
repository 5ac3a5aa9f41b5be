/*
 * Runs the hook, stores the state and only then sends the event, so listeners already read the new
 * state.
 */
#include "game/input/StateData.h"

#include "game/core/events/Dispatcher.h"

namespace game {

void StateData::SetActiveState(bool newState) {
    if (newState == state) return;
    if (newState) {
        OnOnState();
    } else {
        OnOffState();
    }
    state = newState;
    Dispatcher::Send(StateChangedEventId(), EventInfo_B(newState));
}

} // namespace game
