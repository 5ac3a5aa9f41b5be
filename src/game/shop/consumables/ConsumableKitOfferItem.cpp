#include "game/shop/consumables/ConsumableKitOfferItem.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableKitInfo.h"
#include "game/localization/Localizer.h"
#include "game/shop/consumables/ConsumableKitInfoPage.h"
#include "game/ui/prices/OldPriceRenderer.h"
#include "game/ui/prices/PriceRenderer.h"

namespace game {

using namespace engine;

void ConsumableKitOfferItem::OnCreated() {
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&ConsumableKitOfferItem::UpdateElements>(this));
    btnBuy->OnClick.Add(On<&ConsumableKitOfferItem::GoToConsumableKitInfoPage>(this));
}

void ConsumableKitOfferItem::Initialize(const Value& data, const ParamDict&) {
    kit = data.TryGet<ConsumableKitInfoPage::Kit>().value_or(nullptr);
    UpdateElements();
}

Vector2 ConsumableKitOfferItem::GetSize() const { return sizeBg->dimensions * Vector2(sizeBg->scale); }

std::string ConsumableKitOfferItem::GetUniqId() const { return kit ? std::to_string(kit->Id()) : ""; }

void ConsumableKitOfferItem::UpdateElements() {
    if (!kit) return;
    if (!kit->localizationKey.empty()) info->SetText(Localizer::GetText(kit->localizationKey));
    if (!kit->icon.empty()) sprKit->SetSprite(kit->icon);
    priceRenderer->SetPrice(kit->DiscountedPrice().value_or(Price()));
    oldPriceRenderer->SetOldPrice(kit->GetPrice().value_or(Price()));
}

void ConsumableKitOfferItem::GoToConsumableKitInfoPage() {
    if (!ScrollableArea() || !ScrollableArea()->IsSwiping()) ConsumableKitInfoPage::Open(kit);
}

} // namespace game
