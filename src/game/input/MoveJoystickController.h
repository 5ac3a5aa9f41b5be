#pragma once
#include "game/core/events/Dispatcher.h"
#include "game/input/JoystickController.h"

namespace game {

/// The main stick. During auto-walk it stays where the finger left it, and always far enough out for a step.
class MoveJoystickController : public JoystickController {
public:
    static constexpr float DEAD_ZONE_FIXED = 0.25f; ///< the least deflection of a fixed stick

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(MoveJoystickController, (JoystickController), (), (), ())

protected:
    bool IsFixed() const override { return isFixed; }
    void ApplyDeadZone() override;

private:
    void OnAutoWalkStateChanged(EventId id, const EventInfo* info);

    bool isFixed = false;
};

} // namespace game
