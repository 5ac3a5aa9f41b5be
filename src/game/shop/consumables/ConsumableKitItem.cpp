#include "game/shop/consumables/ConsumableKitItem.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableKitInfo.h"
#include "game/data/options/GameData.h"
#include "game/localization/Localizer.h"
#include "game/shop/consumables/ConsumableKitInfoPage.h"
#include "game/ui/prices/SaleSticker.h"

namespace game {

using namespace engine;

void ConsumableKitItem::OnCreated() {
    Dispatcher::Subscribe(EventId::DiscountStateChanged, On<&ConsumableKitItem::OnDiscountStateChanged>(this));
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&ConsumableKitItem::UpdateElements>(this));
    UpdateElements();
}

void ConsumableKitItem::Initialize(const Value& data, const ParamDict&) {
    consumableKitId = data.AsInt();
    Object().name += fmt::format("_{}", consumableKitId);
    UpdateElements();
}

Vector2 ConsumableKitItem::GetSize() const { return sizeBg->dimensions * Vector2(sizeBg->scale); }

std::shared_ptr<ConsumableKitInfo> ConsumableKitItem::Data() const {
    return CollectionExtensions::GetValueOrDefault(*GameData::consumableKitInfos, consumableKitId);
}

void ConsumableKitItem::UpdateElements() {
    const auto kit = Data();
    if (!kit) return;
    lblDescription->SetText(Localizer::GetText(kit->localizationKey));
    if (!kit->icon.empty()) sprite->SetSprite(kit->icon);
    saleSticker->SetActive(kit->HasActiveDiscount());
    if (kit->HasActiveDiscount()) saleSticker->SetTextWithFormatString(kit->DiscountVal());
    MiscTools::SetObjectsActivity(vipObjects, kit->IsForVip());
}

void ConsumableKitItem::OnClick(Ui2dItem& button) {
    if (button.Object().name == "btnConsumableKitInfo") ConsumableKitInfoPage::Open(Data());
}

void ConsumableKitItem::OnDiscountStateChanged(EventId, const EventInfo* info) {
    if (ConsumableKitInfoPage::KitOfDiscountEvent(info) == consumableKitId) UpdateElements();
}

} // namespace game
