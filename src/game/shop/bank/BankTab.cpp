/*
 * Gives the bank's lists their common ground: finding and counting the factory's items, switching
 * the wrapper, and picking the active products of a type. Both events subscribed to here lead to
 * the virtual `CreateOrUpdateItems`, so a derived list rebuilds itself through its own override.
 */
#include "game/shop/bank/BankTab.h"

#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/ui/panels/Factory.h"

namespace game {

using namespace engine;

void BankTab::OnCreated() {
    for (const EventId id : {EventId::OnLanguageChange, EventId::ShopManagerItemsLoaded})
        Dispatcher::Subscribe(id, On<&BankTab::CreateOrUpdateItems>(this));
}

int BankTab::ItemsCount() const { return factory ? static_cast<int>(factory->Items().size()) : 0; }
bool BankTab::IsActive() const { return wrapper && wrapper->IsSwitchedOn(); }
void BankTab::SetActive(bool en) { MiscTools::SetObjectsActivity(en, {wrapper}); }

void BankTab::SetLotInView(const std::string& lotId) {
    constexpr float STEP = 0.01f;
    const Ref<IItem> item = factory ? factory->GetItemByUniqId(lotId) : nullptr;
    if (!item || !factory->scrollableArea) return;
    Ui2dScrollArea& area = *factory->scrollableArea;
    // The furthest place for the item's centre: an area at 0 with a visible length of 800 and an
    // item 200 wide give 700.
    const float lastPlace = area.Object().Position().x + area.VisibleLength() - item->GetSize().x / 2;
    // The position is read again after each step, as scrolling moves the item. Reaching 1 ends the
    // loop even if the item is still beyond the limit.
    for (float value = area.Value(); item->MainTransform().Position().x > lastPlace && value < 1;) {
        value = std::min(value + STEP, 1.0f);
        area.SetValue(value);
    }
}

std::vector<std::shared_ptr<BrimvaleProduct>> BankTab::ActiveProducts(BrimvaleProduct::ProductType type) {
    std::vector<std::shared_ptr<BrimvaleProduct>> products;
    for (const auto& [id, product] : *GameData::productCatalog) {
        if (product->Type == type && product->IsActive) products.push_back(product);
    }
    return products;
}

} // namespace game
