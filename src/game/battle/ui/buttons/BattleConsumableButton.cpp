/*
 * Runs one consumable slot of the battle screen. Init binds the slot to a consumable, OnFrame then
 * follows its readiness and moves the button between Active, Reloading and Disabled, and SetState
 * brings the visuals in line. Presses go another way: on each input update an active button copies
 * its pressed state to the touch controller under the action name chosen in Init.
 */
#include "game/battle/ui/buttons/BattleConsumableButton.h"

#include "engine/input/InputMapping.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/input/Input.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/consumables/BattleConsumable.h"

namespace game {

using namespace engine;

// Slots count from 0 and action names from 1, so slot 0 gives "Use Consumable 1". The text must
// match the name of the input action.
std::string BattleConsumableButton::ConsumableAction(int slot) { return fmt::format("Use Consumable {}", slot + 1); }

// Looked up anew on each call instead of being stored, so no pointer outlives the vehicle. Null
// when there is no vehicle or the slot is empty.
const BattleConsumable* BattleConsumableButton::Data() const {
    const VehicleController* vehicle = BattleController::MyVehicle();
    return vehicle && !IsEmpty() ? vehicle->GetConsumable(id) : nullptr;
}

BattleConsumableButton::ButtonState BattleConsumableButton::ActualState(const BattleConsumable& data) {
    return data.ReadyForUse() ? ButtonState::Active : ButtonState::Reloading;
}

void BattleConsumableButton::Init(int consumableId, int btnIndex) {
    // Must come before Data(), which searches by this id.
    id = consumableId;
    const BattleConsumable* data = Data();
    spriteCross->Object().SetActive(!data && !BattleGUI::IsTargetPlatformForShowingJoysticks());
    sprite->Object().SetActive(data != nullptr);
    if (!data) {
        // Forgets an id that led to no consumable.
        id = -1;
        SetState(ButtonState::Disabled);
        return;
    }
    // Super weapons share one action whatever their slot.
    inputMapName = data->consumableInfo->isSuperWeapon ? USE_SUPER_WEAPON : ConsumableAction(btnIndex);
    ShowCount(*data);
    sprite->SetSprite(data->consumableInfo->icon);
    SetState(ActualState(*data));
    SetBarPercentage(state == ButtonState::Reloading ? data->ReloadProgress() : 0);
}

void BattleConsumableButton::SetState(ButtonState newState) {
    state = newState;
    activatedScript->SetActivated(state == ButtonState::Active);
    // Becoming Active leaves the bar's visibility alone; only the other two states set it here.
    if (state != ButtonState::Active) bar->Object().SetActive(state == ButtonState::Reloading);
    if (countWrapper) countWrapper->SetActive(state != ButtonState::Disabled);
}

void BattleConsumableButton::SetBarPercentage(float value) { bar->SetPercentage(value); }

void BattleConsumableButton::ShowCount(const BattleConsumable& data) {
    if (lblCount) lblCount->SetText(std::to_string(data.Amount()));
}

void BattleConsumableButton::OnFrame() {
    const BattleConsumable* data = Data();
    if (!data) return;
    const ConsumableInfo& info = *data->consumableInfo;
    const bool needsTarget = info.isSuperWeapon && info.SuperWeaponType() != SuperWeaponType::Drone;
    // An ordinary consumable that is Disabled stays so until the next Init. One that needs a
    // target goes on, as it is enabled again once a target is in view.
    if (state == ButtonState::Disabled && !needsTarget) return;

    ButtonState next = ActualState(*data);
    // A reload is shown to its end even without a target. When it ends the button turns Active,
    // and the next frame finds no target and turns it Disabled.
    if (needsTarget && state != ButtonState::Reloading &&
        !(data->owner->Target() && data->owner->IsTargetVisibleForHead())) {
        next = ButtonState::Disabled;
    }
    if (next != state) {
        ShowCount(*data);
        // Using the last ordinary consumable makes it unready, so next is Reloading, but with an
        // amount of 0 the button goes to Disabled instead. Super weapons skip this test.
        SetState(!info.isSuperWeapon && data->Amount() < 1 ? ButtonState::Disabled : next);
    }
    SetBarPercentage(state == ButtonState::Reloading ? data->ReloadProgress() : 0);
}

void BattleConsumableButton::OnEnabled() {
    // Paired with the removal in OnDisabled, so a button that is switched off feeds no input.
    InputMapping::InputSourceUpdate().Add(On<&BattleConsumableButton::OnInputSourceUpdate>(this));
}

void BattleConsumableButton::OnDisabled() {
    InputMapping::InputSourceUpdate().Remove(On<&BattleConsumableButton::OnInputSourceUpdate>(this));
}

void BattleConsumableButton::OnInputSourceUpdate() {
    CustomController* touchController = Brimvale::Input::TouchController();
    if (touchController && !IsEmpty() && state == ButtonState::Active && activatedScript->Activated()) {
        // Passes on the release as well as the press, since the current state is written either
        // way. An inactive button writes nothing.
        touchController->SetButton(inputMapName, uiitem->IsPressed());
    }
}

} // namespace game
