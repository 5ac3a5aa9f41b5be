#pragma once
#include "game/core/events/EventId.h"

namespace game {

/// Something that is on or off in a battle, and tells the bus when it changes.
class StateData {
public:
    virtual ~StateData() = default;

    bool IsActive() const { return state; }
    /// The state that it has already changes nothing and tells nobody.
    void SetActiveState(bool newState);

    /// Sent with an `EventInfo_B` of the new state.
    virtual EventId StateChangedEventId() const { return EventId::None; }
    virtual void ChangeState() { SetActiveState(!state); }

protected:
    // Both run while `IsActive` still gives the old state.
    virtual void OnOffState() {}
    virtual void OnOnState() {}

private:
    bool state = false;
};

} // namespace game
