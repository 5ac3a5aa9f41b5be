/*
 * Rebuilds the whole list on each call: takes the active products of its type, drops those without
 * a price, sorts them and has the factory create them between two optional extras. It listens to
 * two events more than its base, since the profile and the offer wall decide whether those extras
 * appear.
 */
#include "game/shop/bank/CurrencyBankTab.h"

#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/services/ads/TapjoyHangar.h"
#include "game/shop/BankOffer.h"
#include "game/shop/bank/CurrencyItem.h"

namespace game {

using namespace engine;

void CurrencyBankTab::OnCreated() {
    BankTab::OnCreated();
    for (const EventId id : {EventId::ProfileInfoLoadedFromServer, EventId::TapjoyContentReceived}) {
        Dispatcher::Subscribe(id, On<&CurrencyBankTab::CreateOrUpdateItems>(this));
    }
}

void CurrencyBankTab::CreateOrUpdateItems() {
    auto products = ActiveProducts(productType);
    // Has to precede the sort, which dereferences the price.
    std::erase_if(products, [](const auto& product) { return !product->Price; });
    // Stable, so equal values keep the catalogue's order.
    std::ranges::stable_sort(products, std::greater(), [](const auto& product) { return product->Price->value; });

    factory->DestroyAll();
    if (tapjoyItem && TapjoyHangar::IsTapjoyeble() && TapjoyHangar::IsTapjoyInitialized()) {
        factory->Create({}, {}, tapjoyItem);
    }
    // Counts down: of three products the largest gets 3 and the smallest 1.
    int order = static_cast<int>(products.size());
    for (const auto& product : products) {
        ParamDict parameters;
        parameters.Add(CurrencyItem::PARAM_ORDER, order--);
        const auto offer = std::ranges::find(*GameData::bankOffers, product->ID, &BankOffer::ID);
        if (offer != GameData::bankOffers->end()) parameters.Add(CurrencyItem::PARAM_OFFER, Value::Box(*offer));
        factory->Create(Value::Box(product), parameters);
    }
    if (freeVehicleItem && !ProfileInfo::IsOwnFreeVehicle()) factory->Create({}, {}, freeVehicleItem);
}

} // namespace game
