#include "game/shop/consumables/ConsumableKitInfoPage.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/data/catalogue/ConsumableKitInfo.h"
#include "game/data/options/GameData.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/shop/NotEnoughMoney.h"
#include "game/shop/consumables/ConsumablesPage.h"
#include "game/shop/consumables/RequestPurchase.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/panels/Factory.h"
#include "game/ui/prices/DiscountRenderer.h"

namespace game {

using namespace engine;

void ConsumableKitInfoPage::Open(const Kit& shownKit) {
    GUIPager::SetActivePage(PAGE_NAME, true, GUIPager::NO_VOICE,
                            ParamDict().Add(PARAM_CONSUMABLE_KIT_INFO, Value::Box(shownKit)));
}

std::optional<int> ConsumableKitInfoPage::KitOfDiscountEvent(const EventInfo* info) {
    const auto& change = As<EventInfo_U>(info);
    if (change[0].AsInt() != static_cast<int>(Brimvale::EntityTypes::consumableKit)) return std::nullopt;
    return change[1].AsInt();
}

void ConsumableKitInfoPage::Create() {
    btnBuy->Object().Get<Ui2dItem>()->OnClick.Add(On<&ConsumableKitInfoPage::OnBtnBuyConsumableKitClick>(this));
    btnCancel->OnClick.Add(On<&ConsumableKitInfoPage::OnBtnCancelClick>());
}

void ConsumableKitInfoPage::Show() {
    subscriptions.Add(EventId::DiscountStateChanged, On<&ConsumableKitInfoPage::OnDiscountStateChanged>(this));
    subscriptions.Add(EventId::OnLanguageChange, On<&ConsumableKitInfoPage::UpdateElements>(this));
    subscriptions.Add(EventId::ShopManagerItemsLoaded, On<&ConsumableKitInfoPage::OnCatalogueChanged>(this));
    const GUIPager::Page* page = GUIPager::ActivePage();
    const Kit given =
        page ? page->WindowData.GetValue(PARAM_CONSUMABLE_KIT_INFO).TryGet<Kit>().value_or(nullptr) : nullptr;
    if (given) SetKit(given);
    UpdateElements(); // also on the way back from the bank: a sale may have ended meanwhile
}

void ConsumableKitInfoPage::SetKit(const Kit& shownKit) {
    kit = shownKit;
    factory->DestroyAll();
    int index = 0;
    for (const Brimvale::Entity& entity : kit->items) factory->Create(Value::List{Value::Box(entity), index++});
}

void ConsumableKitInfoPage::OnCatalogueChanged() {
    const Kit same = kit ? CollectionExtensions::GetValueOrDefault(*GameData::consumableKitInfos, kit->Id()) : nullptr;
    if (!same) return GUIPager::Back();
    SetKit(same);
    UpdateElements();
}

void ConsumableKitInfoPage::UpdateElements() {
    if (!kit || !IsActive()) return;
    lblTitle->SetText(Localizer::GetText(kit->localizationKey));
    discountRenderer->SetupPrices(kit->DiscountedPrice(), kit->GetPrice(), kit->HasActiveDiscount());
    MiscTools::SetObjectsActivity(vipObjects, kit->IsForVip());
}

void ConsumableKitInfoPage::OnDiscountStateChanged(EventId, const EventInfo* info) {
    if (kit && KitOfDiscountEvent(info) == kit->Id()) UpdateElements();
}

void ConsumableKitInfoPage::OnBtnCancelClick() { GUIPager::Back(); }

void ConsumableKitInfoPage::OnBtnBuyConsumableKitClick() {
    if (!kit) return;
    kit->VipCondition() ? Buy(kit->Id()) : ConsumablesPage::OfferVip(kit->Id());
}

void ConsumableKitInfoPage::Buy(int id) {
    const Kit wanted = CollectionExtensions::GetValueOrDefault(*GameData::consumableKitInfos, id);
    const std::optional<Price> price = wanted ? wanted->DiscountedPrice() : std::nullopt;
    if (isWaitingServerAnswer || !price || !CanPayElseOpenBank(*price, false)) return;
    isWaitingServerAnswer = true;
    btnBuy->SetActivated(false);
    RequestPurchase("/shop/buyKit", "kitId", id, "TanksData/kits", *price, EventId::ConsumableKitBought,
                    With(this, [this](bool isBought) {
                        isWaitingServerAnswer = false;
                        btnBuy->SetActivated(true);
                        if (isBought && IsActive()) GUIPager::Back();
                    }));
}

} // namespace game
