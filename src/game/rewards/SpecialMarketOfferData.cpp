/*
 * Turns the server's description of an offer into an object that answers for its prices, contents
 * and time left. Create looks the product up in the catalogue and builds the offer round it. ID,
 * currency and price are then read through that shared product, while name, profit, end and items
 * are taken from the prefs once.
 */
#include "game/rewards/SpecialMarketOfferData.h"

#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameData.h"
#include "game/rewards/OfferKeyName.h"
#include "game/shop/BrimvaleProduct.h"

namespace game {

using namespace engine;

namespace {

// clang-format off
constexpr std::pair<SpecialMarketOfferItemType, const char*> ITEM_KEYS[] = {
    {SpecialMarketOfferItemType::Gold,    "gold"},
    {SpecialMarketOfferItemType::Silver,  "silver"},
    {SpecialMarketOfferItemType::Vip,     "vip"},
    {SpecialMarketOfferItemType::Pattern, "camouflageId"},
    {SpecialMarketOfferItemType::Decal,   "decalId"},
    {SpecialMarketOfferItemType::Vehicle, "tankId"},
};
// clang-format on

int Now() { return Truncate(GameData::CurrentTimeStamp().seconds); }

} // namespace

std::shared_ptr<SpecialMarketOfferData> SpecialMarketOfferData::Create(const JsonPrefs& prefs) {
    const std::string id = prefs.ValueString("itemId");
    const auto product = GameData::productCatalog->find(id);
    // The getters dereference the product without a check, so Create builds an offer only round
    // one that the catalogue holds.
    if (product != GameData::productCatalog->end()) {
        return std::make_shared<SpecialMarketOfferData>(prefs, product->second);
    }
    engine::Log::Error("There is a special offer for the unknown product '{}'", id);
    return nullptr;
}

// The duration counts from the moment of construction: 3600 at second 1000 gives an end at 4600.
SpecialMarketOfferData::SpecialMarketOfferData(const JsonPrefs& prefs, std::shared_ptr<BrimvaleProduct> product)
    : name(prefs.ValueString("name")),
      product(std::move(product)),
      benefit(prefs.ValueInt("profit")),
      endSecond(WrapAdd(Now(), prefs.ValueInt("duration"))) {
    for (const auto& [type, key] : ITEM_KEYS) {
        // A key that reads as 0 adds no item.
        if (const int parameter = prefs.ValueInt(key)) items.push_back({type, parameter});
    }
}

std::string SpecialMarketOfferData::KeyName() const { return OfferKeyName::ConvertProductIDToKeyName(ProductID()); }

std::string SpecialMarketOfferData::ProductID() const { return product->ID; }
std::string SpecialMarketOfferData::Currency() const { return product->Currency; }
double SpecialMarketOfferData::ActualPrice() const { return product->CostForPlayer; }
// The benefit works as a percentage of the price, rounded to hundredths: 4.99 with a benefit of
// 300 gives 1497, then 14.97.
double SpecialMarketOfferData::OldPrice() const { return Nearest<std::int64_t>(ActualPrice() * benefit) / 100.0; }
int SpecialMarketOfferData::Duration() const { return WrapAdd(endSecond, -Now()); }

} // namespace game
