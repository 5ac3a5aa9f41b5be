/*
 * Wraps another item on the same scene object: it passes the setup data on to that item and adds a
 * countdown of its own. The label is refreshed on timer ticks while the card is enabled, and the
 * whole object is destroyed at the sale's end time.
 */
#include "game/rewards/offers/SpecialOffer.h"

#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/ParamDict.h"
#include "game/core/time/BrimvaleTimer.h"
#include "game/data/options/GameData.h"
#include "game/localization/Localizer.h"
#include "game/rewards/offers/SpecialOffersPage.h"
#include "game/shop/bank/PurchasableItem.h"
#include "game/ui/panels/Factory.h"

namespace game {

using namespace engine;

bool SpecialOffer::SpecialOfferIsActive() { return PurchasableItem::SpecialOfferIsActive(); }

void SpecialOffer::Initialize(const Value& data, const ParamDict& parameters) {
    for (IItem* item : Object().GetAll<IItem>()) {
        // GetAll returns this component too, so it is skipped; otherwise Initialize would call
        // itself without end. The first other item wins.
        if (!baseItem && item != this) baseItem = item;
    }
    // GetSize and GetUniqId also forward to this item, so they may be called only after
    // Initialize.
    baseItem->Initialize(data, parameters);
    UpdateElements();
    BrimvaleTimer::Subscribe(*GameData::offersEndTime, On<&SpecialOffer::OffersEndTimeHandler>(this));
}

void SpecialOffer::UpdateElements() {
    if (Localizer::Loaded()) lblRemains->SetText(SpecialOffersPage::TimeLeftText());
}

void SpecialOffer::OnEnabled() {
    // The text went stale while the card was disabled, so it is rewritten before the next tick.
    UpdateElements();
    Dispatcher::Subscribe(EventId::TimerTick, On<&SpecialOffer::UpdateElements>(this));
}

void SpecialOffer::OnDisabled() {
    Dispatcher::Unsubscribe(EventId::TimerTick, On<&SpecialOffer::UpdateElements>(this));
}

void SpecialOffer::OnDestroyed() { BrimvaleTimer::Unsubscribe(On<&SpecialOffer::OffersEndTimeHandler>(this)); }

void SpecialOffer::OffersEndTimeHandler() {
    Object().SetActive(false);
    Destroy(Object());
}

} // namespace game
