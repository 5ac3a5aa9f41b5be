/*
 * Carries a tap on a bank card to the store and keeps the card's look up to date. A derived card
 * calls SetProduct first, because the id and the drawing need the product, and may then ask for a
 * redraw at the end of the offers. The button is listened to only while the card is enabled, but
 * the timer's subscription lasts until it is destroyed.
 */
#include "game/shop/bank/PurchasableItem.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/core/time/BrimvaleTimer.h"
#include "game/data/options/GameData.h"
#include "game/shop/bank/IAPManager.h"
#include "game/ui/indicators/WaitingIndicatorBase.h"

namespace game {

using namespace engine;

bool PurchasableItem::SpecialOfferIsActive() {
    return GameData::CorrectedCurrentTimeStamp() < *GameData::offersEndTime;
}

WaitingIndicatorBase* PurchasableItem::WaitingIndicator() const { return waitingIndicator.Get(); }
std::string PurchasableItem::BrimvaleProductID() const { return product ? product->ID : ""; }
Vector2 PurchasableItem::GetSize() const { return sizeBg->dimensions * Vector2(sizeBg->scale); }

void PurchasableItem::SetProduct(const Value& data) {
    product = data.TryGet<std::shared_ptr<BrimvaleProduct>>().value();
    Object().name = product->ID;
}

void PurchasableItem::RedrawWhenOffersEnd() {
    if (!SpecialOfferIsActive()) return;
    BrimvaleTimer::Subscribe(*GameData::offersEndTime, On<&PurchasableItem::OffersEndTimeHandler>(this));
}

void PurchasableItem::OnEnabled() {
    btnBuy->OnClick.Add(On<&PurchasableItem::OnTap>(this));
    // The card can be enabled before it has a product, when there is nothing to draw. Later this
    // catches up on what changed while it was disabled.
    if (product) UpdateElements();
}

void PurchasableItem::OnDisabled() { btnBuy->OnClick.Remove(On<&PurchasableItem::OnTap>(this)); }
void PurchasableItem::OnDestroyed() { BrimvaleTimer::Unsubscribe(On<&PurchasableItem::OffersEndTimeHandler>(this)); }

void PurchasableItem::OnTap() {
    if (!ScrollableArea() || !ScrollableArea()->IsSwiping()) OnClick();
}

void PurchasableItem::OnClick() { IAPManager::BuyProductId(this); }

} // namespace game
