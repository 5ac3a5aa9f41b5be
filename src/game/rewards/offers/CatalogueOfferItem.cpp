/*
 * Fills the cards of discounted decals, patterns and vehicles, and takes the player from a card to
 * its entry in the shop. Each Initialize unboxes its own kind of entry, picks a sprite name and a
 * shop, and hands all three to Present, which stores the entry and shop and draws the card. A
 * language change draws it again from the stored entry.
 */
#include "game/rewards/offers/CatalogueOfferItem.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/ParamDict.h"
#include "game/data/catalogue/BodykitData.h"
#include "game/data/catalogue/EntityData.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/shop/bodykits/DecalShop.h"
#include "game/shop/bodykits/PatternShop.h"
#include "game/shop/vehicles/VehicleShop.h"
#include "game/ui/prices/OldPriceRenderer.h"
#include "game/ui/prices/PriceRenderer.h"
#include "game/vehicles/cosmetics/BodykitController.h"

namespace game {

using namespace engine;

void CatalogueOfferItem::OnCreated() {
    btnBuy->OnClick.Add(On<&CatalogueOfferItem::GoToShop>(this));
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&CatalogueOfferItem::UpdateElements>(this));
    // Before Present has run there is no entry, and this call returns without drawing.
    UpdateElements();
}

Vector2 CatalogueOfferItem::GetSize() const { return sizeBg->dimensions * Vector2(sizeBg->scale); }

std::string CatalogueOfferItem::GetUniqId() const { return entry ? std::to_string(entry->Id()) : ""; }

void CatalogueOfferItem::Present(std::shared_ptr<EntityData> discounted, const std::string& spriteName, Shop* seller) {
    entry = std::move(discounted);
    shop = seller;
    picture->SetSprite(spriteName);
    UpdateElements();
}

void CatalogueOfferItem::UpdateElements() {
    if (!entry) return;
    // The cast gives null for an entry that is not a BodykitData, and the card then shows the
    // description instead of the bonuses.
    const auto* bodykit = dynamic_cast<const BodykitData*>(entry.get());
    info->SetText(bodykit ? bodykit->GetBonusesText() : entry->Description());
    // Without a discounted price a default Price is shown here; the full price goes to the old
    // price renderer in either case.
    priceRenderer->SetPrice(entry->DiscountedPrice().value_or(Price()));
    oldPriceRenderer->SetOldPrice(entry->GetPrice().value_or(Price()));
}

void CatalogueOfferItem::GoToShop() {
    // A press during a swipe of the list must not leave the page. Present stores entry and shop
    // together, so the entry is read below without a test of its own.
    if (!shop || (ScrollableArea() && ScrollableArea()->IsSwiping())) return;
    GUIPager::SetActivePage(shop->GuiPageName());
    shop->SelectItem(entry->Id());
}

void DecalOfferItem::Initialize(const Value& data, const ParamDict&) {
    const auto decal = data.TryGet<std::shared_ptr<DecalData>>().value();
    Present(decal, decal->IdString(), DecalShop::Instance());
}

void PatternOfferItem::Initialize(const Value& data, const ParamDict&) {
    const auto pattern = data.TryGet<std::shared_ptr<PatternData>>().value();
    // A unique pattern has a sprite for each vehicle: pattern 7 with vehicle 3 installed gives
    // "7_03". Other patterns use their id string alone.
    const bool isUnique = BodykitController::IsItUniqueCamo(pattern->Id());
    Present(pattern,
            isUnique ? fmt::format("{}_{:02}", pattern->Id(), ProfileInfo::InstalledVehicle()) : pattern->IdString(),
            PatternShop::Instance());
}

void VehicleOfferItem::Initialize(const Value& data, const ParamDict&) {
    const auto vehicle = data.TryGet<std::shared_ptr<VehicleInfo>>().value();
    Present(vehicle, vehicle->HangarShopItemSprite(), VehicleShop::Instance());
}

} // namespace game
