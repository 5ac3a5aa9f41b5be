#pragma once
#include "game/input/StateData.h"

namespace game {

/// While it is on, the robot walks on as it was last steered.
class AutoWalkData : public StateData {
public:
    EventId StateChangedEventId() const override { return EventId::AutoWalkStateChanged; }
    /// Whether this push on the stick is none, so that the robot keeps its direction.
    bool KeepsDirection(float x, float y) const;
    /// Does nothing in the battle tutorial.
    void ChangeState() override;
};

} // namespace game
