/*
 * Joins two switches, enabled and active, into the one state that the button shows and announces.
 * The component's enable and disable hooks drive the first, Activate and Deactivate the second,
 * and a change that matters ends in OnStateChanged, which recolours the sprite before it raises
 * the event. The first enable also subscribes to the item's touch events; destruction
 * unsubscribes.
 */
#include "game/input/BaseScreenControl.h"

#include "engine/core/SceneObject.h"
#include "engine/text/FormatText.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSprite.h"

namespace game::Brimvale::ScreenControls {

using engine::On;

bool BaseScreenControl::IsPressed() const { return uiItem && uiItem->IsPressed(); }

void BaseScreenControl::SetIsEnabled(bool value) {
    if (std::exchange(isControlEnabled, value) != value) OnStateChanged();
}

// While the control is disabled a change is just stored: IsActive() stays false either way, and
// the next enable reports it.
void BaseScreenControl::SetIsActive(bool value) {
    if (std::exchange(isActive, value) != value && isControlEnabled) OnStateChanged();
}

void BaseScreenControl::Activate() {
    Log("Activate");
    SetIsActive(true);
}

void BaseScreenControl::Deactivate() {
    Log("Deactivate");
    SetIsActive(false);
}

// If Init fails, isInitialized stays false and the next enable tries again; Enabled runs in both
// cases.
void BaseScreenControl::OnEnabled() {
    if (!isInitialized) Init();
    Enabled();
}

void BaseScreenControl::Init() {
    Log("Init");
    if (!uiItem || !controlSprite) {
        engine::Log::Error("{}: {} is null!", Object().name, uiItem ? "controlSprite" : "uiItem");
        return;
    }
    uiItem->OnDown.Add(On<&BaseScreenControl::OnDown>(this));
    uiItem->OnUp.Add(On<&BaseScreenControl::OnUp>(this));
    uiItem->OnClick.Add(On<&BaseScreenControl::OnClick>(this));
    uiItem->OnRelease.Add(On<&BaseScreenControl::OnRelease>(this));
    isInitialized = true;
}

void BaseScreenControl::Destroyed() {
    if (uiItem) {
        uiItem->OnDown.Remove(On<&BaseScreenControl::OnDown>(this));
        uiItem->OnUp.Remove(On<&BaseScreenControl::OnUp>(this));
        uiItem->OnClick.Remove(On<&BaseScreenControl::OnClick>(this));
        uiItem->OnRelease.Remove(On<&BaseScreenControl::OnRelease>(this));
    }
    Log("Destroyed");
}

void BaseScreenControl::Enabled() {
    Log("Enabled");
    SetIsEnabled(true);
}

void BaseScreenControl::Disabled() {
    Log("Disabled");
    SetIsEnabled(false);
}

void BaseScreenControl::OnStateChanged() {
    Log(engine::FormatText("On state changed: enabled={0}, active={1}", isControlEnabled, IsActive()));
    // The sprite may be missing, as Init merely logs that; listeners still get the event.
    if (controlSprite) controlSprite->color = IsActive() ? colorNormalState : colorDisabledState;
    StateChangedAction.Raise(*this, IsActive());
}

void BaseScreenControl::Log(std::string_view message) const {
    if (isDebugEnabled) engine::Log::Info("{}: {}", Object().name, message);
}

} // namespace game::Brimvale::ScreenControls
