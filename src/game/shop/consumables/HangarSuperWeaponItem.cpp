/*
 * Draws a rented weapon's card in one of three states and counts its remaining time down. A redraw
 * takes the state from two facts, whether the rental is alive and whether the weapon is in a slot.
 * Between redraws the timer tick refreshes the time label, and lastLifeState lets it notice the
 * moment when the rental runs out. Buying and installing go through the base class.
 */
#include "game/shop/consumables/HangarSuperWeaponItem.h"

#include "engine/math/Numbers.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggle.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/time/Clock.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/shop/consumables/ConsumablesPage.h"
#include "game/shop/consumables/SuperWeaponInfo.h"
#include "game/shop/inventory/InventoryBase.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"

namespace game {

using namespace engine;

std::string HangarSuperWeaponItem::BuyCaption(const ConsumableInfo& weapon) {
    return fmt::format("{} ({})", Localizer::GetText("lblBuy"), Clock::GetTimerString(weapon.lifetime, true));
}

void HangarSuperWeaponItem::OnCreated() {
    Dispatcher::Subscribe(EventId::TimerTick, On<&HangarSuperWeaponItem::OnTimerTick>(this));
    // The base class binds the redraw events and draws the card at once; both reach the
    // UpdateElements of this class, because it is virtual.
    HangarConsumableItem::OnCreated();
}

void HangarSuperWeaponItem::UpdateElements() {
    if (!info) return;
    lblDescription->SetText(info->LocalizedDescription());
    HelpTools::SetSpriteToAllSpritesInCollection(sprites, info->GetPreview(true));
    // This must come before the button state is chosen below, since it sets the check box from the
    // slots.
    ShowOffer();
    lblBuy->SetText(BuyCaption(*info));
    lblAttack->SetText(fmt::format("{} {}", Localizer::GetText("BaseAttack"), info->CalcPower()));
    lblInstall->SetText(Localizer::GetText("lblInstall"));
    lblInstalled->SetText(Localizer::GetText("lblInstalled"));
    UpdateTimer();
    lblDuration->Object().SetActive(IsAlive());
    const ButtonState whenOwned = checkBoxForBattle->isOn ? ButtonState::Installed : ButtonState::Install;
    ChangeStateButton(IsAlive() ? whenOwned : ButtonState::Buy);
}

void HangarSuperWeaponItem::UpdateTimer() {
    // Remembered for OnTimerTick, which compares it with the state at the next tick.
    lastLifeState = IsAlive();
    if (!lastLifeState) return lblDuration->SetText("");
    // The entry is dereferenced as soon as it is found, so the lookup has to stay behind the check
    // above.
    const ClockSecond deathTime(ProfileInfo::consumableInventory->find(ConsumableId())->second->deathTime);
    // A death time of 5000 at time stamp 4940 leaves 60 to show.
    lblDuration->SetText(
        Clock::GetTimerString(Truncate<std::int64_t>(deathTime - GameFacts::CurrentTimeStamp()), true));
}

void HangarSuperWeaponItem::ChangeStateButton(ButtonState buttonState) {
    btnBuy->Object().SetActive(buttonState == ButtonState::Buy);
    btnInstall->SetActive(buttonState == ButtonState::Install);
    btnInstalled->SetActive(buttonState == ButtonState::Installed);
}

void HangarSuperWeaponItem::OnClick(Ui2dItem& button) {
    const std::string& name = button.Object().name;
    if (name == "btnBuy") {
        HangarConsumableItem::OnClick(button);
        UpdateElements();
    } else if (name == "btnInstall") {
        // This button is shown while the box is off, so the request is for a free slot.
        OnItemClick();
    } else if (ConsumablesPage* page = ConsumablesPage::Instance(); page && name == "btnInfo") {
        page->infoWindows->InitInfo(ConsumableId());
        page->infoWindows->Open();
    }
}

void HangarSuperWeaponItem::OnTimerTick() {
    if (!Object().IsActive()) return;
    if (IsAlive()) {
        // While the rental runs, a tick changes the time alone and leaves the rest of the card as
        // it is.
        UpdateTimer();
    } else if (lastLifeState) {
        // It was alive when last drawn and is not now: the entry leaves the inventory first, then
        // the slot is asked to give the weapon up.
        ProfileInfo::consumableInventory->erase(ConsumableId());
        InventoryBase::RequestChange(ConsumableId(), false);
    }
}

} // namespace game
