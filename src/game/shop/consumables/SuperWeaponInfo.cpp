/*
 * Fills and shows the window with a super weapon's figures and starts a purchase from it. InitInfo
 * has to run before Open, since Open merely makes the window visible, and the id it stores is the
 * one that OnClickBuy buys.
 */
#include "game/shop/consumables/SuperWeaponInfo.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/HelpTools.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/localization/Localizer.h"
#include "game/shop/consumables/ConsumablesPage.h"
#include "game/shop/consumables/HangarSuperWeaponItem.h"
#include "game/shop/consumables/InfoBarSuperWeapon.h"
#include "game/ui/prices/PriceRenderer.h"

namespace game {

using namespace engine;

void SuperWeaponInfo::InitInfo(int shownId) {
    consumableId = shownId;
    // The id must be in the catalogue, as the entry is dereferenced at once.
    const ConsumableInfo& info = *ConsumableInfo::GetInfo(consumableId);
    lblHeader->SetText(Localizer::GetText("lblConsumablesTab_SuperWeapons"));
    lblName->SetText(info.LocalizedDescription());
    HelpTools::SetSpriteToAllSpritesInCollection(sprites, info.GetPreview(true));
    setPriceScript->SetPrice(info.price);
    lblBuy->SetText(HangarSuperWeaponItem::BuyCaption(info));
    lblCancel->SetText(Localizer::GetText("lblCancel"));
    SwitcherActivateBar(info);
}

void SuperWeaponInfo::SwitcherActivateBar(const ConsumableInfo& info) {
    const bool isDron = info.SuperWeaponType() == SuperWeaponType::Drone;
    // One group of bars is shown and the other hidden, and values are set for the shown group
    // alone.
    barForAll->SetActive(!isDron);
    barForDron->SetActive(isDron);
    if (isDron) {
        activationTimeBar->SetParameter(120, info.duration, "lblSW_OperatingTime");
        attackDronBar->SetParameter(150, info.CalcPower(), "lblSW_Attack");
        // A range of 2.5 becomes 150 shots a minute, which is half of the bar.
        rofDronBar->SetParameter(300, info.range * 60, "lblSW_ROF"); // a drone's range is its shots a second
        radiusBar->SetParameter(100, info.radius, "lblSW_AttackRange");
    } else {
        attackBar->SetParameter(700, info.CalcPower(), "lblSW_Attack");
        // A longer bar means a slower weapon here: a reload time of 50 fills half.
        rofBar->SetParameter(100, info.reloadTime, "lblSW_Recharge");
    }
}

void SuperWeaponInfo::Open() { wrapper->SetActive(true); }

void SuperWeaponInfo::Closed() { wrapper->SetActive(false); }

bool SuperWeaponInfo::Activated() const { return wrapper->IsSwitchedOn(); }

void SuperWeaponInfo::OnClickBuy() {
    ConsumablesPage* page = ConsumablesPage::Instance();
    // A failed VIP check leaves the window open.
    if (!page || !ConsumablesPage::PassesVipCheck(consumableId)) return;
    page->BuyConsumable(consumableId);
    // The window closes without waiting for the server's answer.
    Closed();
}

} // namespace game
