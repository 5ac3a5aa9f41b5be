// When the game warns a player who takes nothing into the battle.
#include "game/shop/consumables/RemindersConsumables.h"

#include "engine/storage/Prefs.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggle.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/SessionsCounter.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/hangar/GoToBattleClickCounter.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/maps/MapSelectionScrollbar.h"
#include "game/hangar/maps/MapSelector.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/shop/consumables/ConsumablesPage.h"
#include "game/shop/frame/PanelBase.h"
#include "game/shop/inventory/InventoryBase.h"
#include "game/ui/sprites/SpriteFromRes.h"

namespace game {

using namespace engine;

bool ConsumablesPage::IsConsumables() const {
    // This panel is optional; when it exists, having no empty cell is enough for a yes.
    if (superWeaponsInventoryPanel && !superWeaponsInventoryPanel->HasEmptyCell()) return true;
    // One filled slot is enough: with 4 slots, 3 empty ones give true and 4 empty ones go on to
    // the body kits.
    if (inventoryPanel->EmptyCellsCount() < inventoryPanel->Capacity()) return true;
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    // Without installed upgrades the answer is no; otherwise either panel may accept its id, by
    // default any id above 0.
    return upgrades &&
           (camuflagePanel->IsAvailable(upgrades->CamouflageId()) || decalPanel->IsAvailable(upgrades->DecalId()));
}

void RemindersConsumables::Show() {
    mainCharacterTexture->SetupCharacterTexture(true);
    lblCharacterMessage->SetText(Localizer::GetText("lblReminderMessage"));
    lblRemindersText->SetText(Localizer::GetText("lblReminderText"));
    lblConsumablesPageTitle->SetText(Localizer::GetText("lblConsumablesPageTitle"));
    lblGoToBattle->SetText(Localizer::GetText("lblToBattle"));
    lblCheckText->SetText(Localizer::GetText("lblReminderCheckText"));

    // Session 1 with 0 clicks counts as the first attempt; a second session or an earlier click
    // does not.
    const bool isFirstAttempt = SessionsCounter::DailySessions() <= 1 && GoToBattleClickCounter::Current() <= 0;
    // Deleting the stored choice makes the read below fall back to 1, so the box starts ticked.
    if (isFirstAttempt) Prefs::Delete(KEY_NAME_CHECK);
    checkBox->SetIsOn(Prefs::Int(KEY_NAME_CHECK, 1) != 0);
    // The first attempt opens the window although the box is ticked; later a stored 1 leads
    // straight to battle and a stored 0 opens it again.
    if (isFirstAttempt || !checkBox->isOn) {
        wrapper->SetActive(true);
    } else {
        EnterBattle();
    }
}

bool RemindersConsumables::Activated() const { return wrapper->IsSwitchedOn(); }

void RemindersConsumables::Closed() {
    // Both buttons of the window end here, so the choice is kept whether the player goes on or
    // back.
    Prefs::SetInt(KEY_NAME_CHECK, checkBox->isOn ? 1 : 0);
    wrapper->SetActive(false);
}

void RemindersConsumables::OnBattleClick() {
    Closed();
    EnterBattle();
}

void RemindersConsumables::EnterBattle() {
    const MapSelector* map = MapSelectionScrollbar::SelectedMap();
    // With no map selected the player is sent to the map page and no battle starts.
    if (!map) return GUIPager::SetActivePage("MapSelection");
    if (HangarController* hangar = HangarController::Instance()) hangar->EnterBattle(map->MapId);
}

} // namespace game
