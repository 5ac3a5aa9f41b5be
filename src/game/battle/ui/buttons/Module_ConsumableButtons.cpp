/*
 * Fills the slots of consumables and super weapons when the player's vehicle appears. OnCreated
 * either switches the module off or subscribes it and picks the touch or key layout.
 * OnMainTankAppeared then settles which buttons are visible, shows the module and binds the slots
 * to the inventory ids.
 */
#include "game/battle/ui/buttons/Module_ConsumableButtons.h"

#include "engine/input/InputPlayer.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/input/Input.h"
#include "game/shop/inventory/ConsumablesInventoryPanel.h"
#include "game/shop/inventory/SuperWeaponsInventoryPanel.h"

namespace game {

using namespace engine;

namespace {

void BindSlots(const Module_ConsumableButtons::ButtonList& buttons, const std::vector<int>& ids, int firstIndex) {
    for (std::size_t slot = 0; slot < buttons.size(); ++slot) {
        // A switched-off button is not bound but still uses up its number, so those after it keep
        // theirs.
        if (!buttons[slot]->Object().IsSwitchedOn()) continue;
        // A slot beyond the list becomes empty: with ids {7, 9} and firstIndex 0, the third button
        // gets Init(-1, 2).
        buttons[slot]->Init(slot < ids.size() ? ids[slot] : -1, firstIndex + static_cast<int>(slot));
    }
}

} // namespace

const Module_ConsumableButtons::ButtonList& Module_ConsumableButtons::Buttons() const {
    return BattleGUI::IsTargetPlatformForShowingJoysticks() ? buttonsForTouchInterface : buttonsForPCInterface;
}

const Module_ConsumableButtons::ButtonList& Module_ConsumableButtons::SuperWeaponsButtons() const {
    return BattleGUI::IsTargetPlatformForShowingJoysticks() ? superWeaponsButtonsForTouchInterface
                                                            : superWeaponsButtonsForPCInterface;
}

void Module_ConsumableButtons::OnCreated() {
    // Leaves before the subscriptions, so a disabled module does not react when the vehicle
    // appears.
    if (!*GameData::isConsumableEnabled) {
        Object().SetActive(false);
        return;
    }
    InterfaceModuleBase::OnCreated();
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&Module_ConsumableButtons::OnMainTankAppeared>(this));
    Dispatcher::Subscribe(EventId::BattleEnd, On<&Module_ConsumableButtons::Hide>(this));
    MiscTools::ActivateObjectsIfCondition(objectsForTouchInterface, objectsForPCInterface,
                                          BattleGUI::IsTargetPlatformForShowingJoysticks());
}

void Module_ConsumableButtons::OnMainTankAppeared() {
    if (!ProfileInfo::IsBattleTutorialCompleted()) return;
    const bool hasKeys = !BattleGUI::IsTargetPlatformForShowingJoysticks();
    const bool hasConsumables = !ConsumablesInventoryPanel::GetBattleInventoryDic().empty();
    // The switching has to come before BindSlots, which skips the buttons that are off.
    if (!hasConsumables) MiscTools::SetObjectsActivity<BattleConsumableButton>(Buttons(), false);
    if (SuperWeaponsInventoryPanel::GetSuperWeaponsInventoryDic().empty()) {
        // Without super weapons their slots stay visible only on the key layout, and only beside
        // consumables.
        MiscTools::SetObjectsActivity<BattleConsumableButton>(SuperWeaponsButtons(), hasKeys && hasConsumables);
    }
    Show();
    BindSlots(Buttons(), *ConsumablesInventoryPanel::inventoryList, 0);
    // Numbers run on after the consumables: with a capacity of 3, say, the first super weapon slot
    // is number 3.
    BindSlots(SuperWeaponsButtons(), *SuperWeaponsInventoryPanel::inventoryList,
              GameData::CONSUMABLES_INVENTORY_CAPACITY);
    if (hasKeys) ShowNumbButton();
}

void Module_ConsumableButtons::ShowNumbButton() {
    // One changed key is enough to hide the digits of all slots.
    if (!ChengedKeyCodeButton()) return;
    for (const ButtonList* buttons : {&Buttons(), &SuperWeaponsButtons()}) {
        for (const auto& button : *buttons) MiscTools::SetObjectsActivity(false, {button->Object().Child("countbg")});
    }
}

bool Module_ConsumableButtons::ChengedKeyCodeButton() {
    for (int slot = 0; slot < GameData::CONSUMABLES_INVENTORY_CAPACITY; ++slot) {
        // Slot 0 is expected on key "1". An action without a key yields an empty string and so
        // counts as changed too.
        if (CurrentChar(BattleConsumableButton::ConsumableAction(slot)) != std::to_string(slot + 1)) return true;
    }
    return CurrentChar(BattleConsumableButton::USE_SUPER_WEAPON) != "4";
}

std::string Module_ConsumableButtons::CurrentChar(std::string_view actionName) {
    return Brimvale::Input::InputPlayer()->FirstSourceOf(actionName);
}

} // namespace game
