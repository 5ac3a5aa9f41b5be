/*
 * Switches the stick between the base class's dead zone and a least deflection, as auto-walk ends
 * or begins.
 */
#include "game/input/MoveJoystickController.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

void MoveJoystickController::OnCreated() {
    JoystickController::OnCreated();
    Dispatcher::Subscribe(EventId::AutoWalkStateChanged, On<&MoveJoystickController::OnAutoWalkStateChanged>(this));
}

void MoveJoystickController::ApplyDeadZone() {
    if (!isFixed) {
        JoystickController::ApplyDeadZone();
    } else if (glm::length(relativeDelta) <= DEAD_ZONE_FIXED) {
        // Keeps the direction and lengthens the rest: (0.06, 0.08) has length 0.1 and becomes
        // (0.15, 0.2).
        relativeDelta = Normalized(relativeDelta) * DEAD_ZONE_FIXED;
    }
}

void MoveJoystickController::OnAutoWalkStateChanged(EventId /*id*/, const EventInfo* info) {
    isFixed = As<EventInfo_B>(info).bool1;
    // A stick that was held in place would otherwise keep its last deflection after auto-walk.
    if (!isFixed) ResetStickToCenter();
}

} // namespace game
