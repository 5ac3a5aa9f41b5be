/*
 * Shows the sticks in use at the start and keeps the screen joystick's excluded areas in step with
 * the dead-zone objects. An event adds or drops one object, after which the whole list is cleared
 * and measured again. UpdateDeadZones is static and works on the current instance, so it does
 * nothing before one exists.
 */
#include "game/input/JoystickManager.h"

#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/input/FloatSpeedXYJoystick.h"
#include "game/input/IDeadZone.h"
#include "game/input/JoystickController.h"

namespace game {

using namespace engine;

void JoystickManager::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::DeadZoneObjectStateChanged,
                          On<&JoystickManager::OnDeadZoneObjectStateChanged>(this));
}

void JoystickManager::OnStarted() {
    for (const auto& joystick : joysticks) {
        // With the gyroscope option even a stick that is on gets hidden.
        if (joystick) joystick->SetVisible(joystick->IsOn && *ProfileInfo::controlOption != ControlOption::gyroscope);
    }
    UpdateDeadZones();
}

void JoystickManager::OnDestroyed() { ReleaseInstance(); }

void JoystickManager::UpdateDeadZones() {
    const JoystickManager* manager = Instance();
    if (!manager || !manager->ScreenJoystick) return;
    manager->ScreenJoystick->ClearAreaExcepts();
    for (const auto& zone : manager->deadZoneObjects) {
        if (zone) manager->ScreenJoystick->AddAreaExcepts(zone->GetDeadZone());
    }
}

void JoystickManager::OnDeadZoneObjectStateChanged(EventId /*id*/, const EventInfo* info) {
    const auto& change = As<EventInfo_U>(info);
    const auto* zone = change[0].Unbox<Ref<IDeadZone>>();
    if (!zone) return;
    const auto known = std::find(deadZoneObjects.begin(), deadZoneObjects.end(), *zone);
    // Adding a listed object or dropping an unlisted one ends here, which keeps duplicates out and
    // gives erase a valid place.
    if (change[1].AsBool() == (known != deadZoneObjects.end())) return;
    if (change[1].AsBool()) {
        deadZoneObjects.push_back(*zone);
    } else {
        deadZoneObjects.erase(known);
    }
    UpdateDeadZones();
}

} // namespace game
