/*
 * Turns the state of a fire button into that of the touch controller's button numbered by
 * shellType. The item's handlers are attached once, at creation, while the input is fed only
 * between OnEnabled and OnDisabled. Derived classes decide what counts as firing and how the
 * button looks.
 */
#include "game/battle/ui/buttons/FireButtonBase.h"

#include "engine/input/InputMapping.h"
#include "engine/ui2d/Ui2dItem.h"
#include "game/core/events/Dispatcher.h"
#include "game/input/Input.h"

namespace game {

using namespace engine;

void FireButtonBase::OnCreated() {
    fireButton->OnUp.Add(On<&FireButtonBase::FireButtonUp>(this));
    fireButton->OnRelease.Add(On<&FireButtonBase::FireButtonOnRelese>(this));
    fireButton->OnDown.Add(On<&FireButtonBase::FireButtonDown>(this));
    Dispatcher::Subscribe(EventId::WeaponReloaded, On<&FireButtonBase::OnReloaded>(this));
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&FireButtonBase::OnMainTankAppeared>(this));
}

void FireButtonBase::OnEnabled() {
    InputMapping::InputSourceUpdate().Add(On<&FireButtonBase::OnInputSourceUpdate>(this));
}

void FireButtonBase::OnDisabled() {
    InputMapping::InputSourceUpdate().Remove(On<&FireButtonBase::OnInputSourceUpdate>(this));
}

bool FireButtonBase::IsPressed() const { return fireButton->IsPressed(); }
bool FireButtonBase::IsFiring() const { return IsPressed(); }

void FireButtonBase::OnInputSourceUpdate() {
    if (CustomController* touchController = Brimvale::Input::TouchController()) {
        // Written on every update, false included, so that a lifted finger also releases the
        // controller's button.
        touchController->SetButton(static_cast<int>(shellType), IsFiring());
    }
}

/// With loaded weapons, also after a reconnect.
void FireButtonBase::OnMainTankAppeared() {
    // A made-up reload event for the button's own shell type, so that the derived OnReloaded
    // redraws as well.
    const EventInfo_I loaded(static_cast<int>(shellType));
    OnReloaded(EventId::WeaponReloaded, &loaded);
}

void FireButtonBase::OnReloaded(EventId /*id*/, const EventInfo* info) {
    if (As<EventInfo_I>(info).int1 == static_cast<int>(shellType)) IsReloading = false;
}

} // namespace game
