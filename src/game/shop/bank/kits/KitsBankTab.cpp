/*
 * Fills the tab with a card for each kit on offer and builds the list again when the profile
 * arrives from the server. A card reports its own end and is then taken out of the factory. Both
 * paths finish by letting the bank update the tab's state.
 */
#include "game/shop/bank/kits/KitsBankTab.h"

#include "engine/content/Resources.h"
#include "engine/core/Log.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/shop/BankKits.h"
#include "game/shop/bank/Bank.h"
#include "game/shop/bank/kits/KitBehaviour.h"

namespace game {

using namespace engine;

namespace {

bool IsOnOffer(const BankKits::NewbieKit& kit) {
    const UnixSecond now = GameFacts::CorrectedCurrentTimeStamp();
    // The end is exclusive: with a window from 100 to 200, second 100 is on offer and second 200
    // is not.
    return kit.NeedToShow && now >= kit.AvailableFrom && now < kit.AvailableTo;
}

} // namespace

void KitsBankTab::OnCreated() {
    BankTab::OnCreated();
    Dispatcher::Subscribe(EventId::ProfileInfoLoadedFromServer, On<&KitsBankTab::CreateOrUpdateItems>(this));
}

void KitsBankTab::CreateOrUpdateItems() {
    // Starting from an empty list keeps a second profile load from doubling the cards.
    factory->DestroyAll();
    for (const auto& [type, kits] : *ProfileInfo::bankKits) {
        for (const auto& [id, kit] : kits) {
            if (!IsOnOffer(*kit)) continue;
            const auto original = Resources::Load<BankKits::KitBehaviour>(kit->TemplatePath());
            if (!original) {
                Log::Error("Can't create Bank kit lot {}", kit->TemplatePath());
                // One missing template costs only its own card; the remaining kits are still
                // listed.
                continue;
            }
            const Ref<IItem> item = factory->Create(Value::Box(kit), {}, &original->Object());
            dynamic_cast<BankKits::KitBehaviour&>(*item).OnSelfDestruction.Add(
                On<&KitsBankTab::SomeItemDestructed>(this));
        }
    }
    if (Bank::HasInstance()) Bank::Instance()->UpdateKitsTabState();
}

void KitsBankTab::SomeItemDestructed(IItem& item) {
    factory->Remove(&item);
    if (Bank::HasInstance()) Bank::Instance()->UpdateKitsTabState();
}

} // namespace game
