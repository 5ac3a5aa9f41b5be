/*
 * Fills the card of one consumable from its catalogue entry and passes the player's clicks on to
 * the page and the slots. Initialize supplies the id, the entry and the slot panel; a redraw that
 * comes earlier stops at once. Afterwards UpdateElements writes the texts and ShowOffer the price
 * and the box, again when an event reports a change. A click sends a request, and the box is then
 * drawn from what the slots hold.
 */
#include "game/shop/consumables/HangarConsumableItem.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggle.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/localization/Localizer.h"
#include "game/shop/consumables/ConsumablesPage.h"
#include "game/shop/inventory/InventoryBase.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/prices/PriceRenderer.h"

namespace game {

using namespace engine;

void HangarConsumableItem::OnCreated() {
    const auto redraw = On<&HangarConsumableItem::UpdateElements>(this);
    Dispatcher::Subscribe(EventId::OnLanguageChange, redraw);
    Dispatcher::Subscribe(EventId::ProfileInfoLoadedFromServer, redraw);
    Dispatcher::Subscribe(EventId::ConsumableInventoryStateChanged,
                          On<&HangarConsumableItem::OnConsumableInventoryStateChanged>(this));
    checkBoxForBattle->OnToggled.Add(redraw); // a box flips after each click, whatever the slots answered
    UpdateElements();
}

void HangarConsumableItem::Initialize(const Value& data, const ParamDict& parameters) {
    consumableId = data.AsInt();
    info = ConsumableInfo::GetInfo(consumableId);
    targetInventoryPanel = InventoryBase::PanelOf(parameters);
    // With id 12 the object's name gains the ending "_12".
    Object().name += fmt::format("_{}", consumableId);
    UpdateElements();
}

Vector2 HangarConsumableItem::GetSize() const { return sizeBg->dimensions * Vector2(sizeBg->scale); }

int HangarConsumableItem::Count() const { return info ? info->Count() : 0; }

bool HangarConsumableItem::IsAlive() const { return info && info->IsAlive(); }

void HangarConsumableItem::UpdateElements() {
    if (!info) return;
    lblDescription->SetText(info->LocalizedDescriptionNew());
    if (lblCount) lblCount->SetText(std::to_string(Count()));
    if (lblEffect) lblEffect->SetText(info->LocalizedBonusEffect());
    if (lblLotSize) lblLotSize->SetText(fmt::format("{} {}", info->countToBuy, Localizer::GetText("pieces")));
    HelpTools::SetSpriteToAllSpritesInCollection(sprites, info->GetIcon(useConsumableSpriteWithFrame));
    ShowOffer();
}

void HangarConsumableItem::ShowOffer() {
    setPriceScript->SetPrice(info->price);
    vipIconWrapper->SetActive(info->isVip);
    // This switches the button off and never on, so a redraw in the middle of a purchase does not
    // revive a button that OnClickBuy has deactivated.
    if (info->isHidden) btnBuy->SetActivated(false);
    // Without a panel, or before that panel is awake, the box stays off and the slots are not
    // searched.
    checkBoxForBattle->SetIsOn(targetInventoryPanel && targetInventoryPanel->IsAwaked() &&
                               targetInventoryPanel->HasFactoryItemWithContentId(consumableId));
}

void HangarConsumableItem::OnClick(Ui2dItem& button) {
    if (button.Object().name == "btnBuy") OnClickBuy();
}

void HangarConsumableItem::OnClickBuy() {
    ConsumablesPage* page = ConsumablesPage::Instance();
    if (!page || !ConsumablesPage::PassesVipCheck(consumableId)) return;
    // The first callback blocks this card's button before the request goes out, the second frees
    // it after the result.
    page->BuyConsumable(consumableId, With(this, [this] { btnBuy->SetActivated(false); }),
                        With(this, [this] { btnBuy->SetActivated(true); }));
}

// The box still shows the state before the click: off asks for a slot, on asks to be taken out.
void HangarConsumableItem::OnItemClick() { InventoryBase::RequestChange(consumableId, !checkBoxForBattle->isOn); }

void HangarConsumableItem::OnConsumableInventoryStateChanged(EventId, const EventInfo* notice) {
    // The first value of the notice is the id that changed; cards of other ids skip the redraw.
    if (As<EventInfo_U>(notice)[0].AsInt() == consumableId) UpdateElements();
}

} // namespace game
