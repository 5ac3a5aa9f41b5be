/*
 * Turns a catalogue record into the fields that shop entries share, and answers questions of lock,
 * VIP and price by holding them against the player's profile. The record is read once, but the
 * answers are worked out anew at each call, so they follow the player's level and VIP state.
 */
#include "game/data/catalogue/EntityData.h"

#include "game/core/json/JsonPrefs.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/rewards/ISpecialMarketOfferData.h"
#include "game/rewards/OfferKeyName.h"

namespace game {

namespace {

/// Older entries say it with a number, newer ones with a truth; the number wins.
bool ReadFlag(const JsonPrefs& data, const char* number, const char* truth) {
    // A record with the number 0 and the truth true gives false: the truth is read only when the
    // number's key is absent.
    return data.Contains(number) ? data.ValueInt(number) > 0 : data.ValueBool(truth);
}

std::optional<Price> ReadPrice(const JsonPrefs& data) {
    const engine::Value& price = data.Value("price");
    return price.IsTable() ? std::optional(Price::FromDictionary(price)) : std::nullopt;
}

} // namespace

EntityData::EntityData(const JsonPrefs& data)
    : id(data.ValueInt("id")),
      position(data.ValueInt("position")),
      isHidden(ReadFlag(data, "hidden", "isHidden")),
      isVip(ReadFlag(data, "vip", "isVip")),
      isComingSoon(data.ValueInt("comingSoon") > 0),
      availabilityLevel(data.ValueInt("availabilityLevel")),
      price(ReadPrice(data)) {}

// The server asks the same before it sells: Catalogue.WhoMayBuy.cpp.
bool EntityData::LockCondition() const { return ProfileInfo::Level() < availabilityLevel; }
bool EntityData::VipCondition() const { return ProfileInfo::IsPlayerVIP() || !isVip; }
bool EntityData::IsAvailableByLevel() const { return ProfileInfo::Level() > availabilityLevel; }

// Goes through the virtual GetPrice, so a subclass with a price of its own is discounted too. An
// entry without a price stays without one.
std::optional<Price> EntityData::DiscountedPrice() const {
    const std::optional<Price> full = GetPrice();
    return full && HasActiveDiscount() ? std::optional(discount->GetDiscountPrice(*full)) : full;
}

bool EntityData::HasActiveSpecialOfferRobot() {
    const auto& offer = *ProfileInfo::SpecialMarketOfferData;
    return offer && offer->KeyName() == OfferKeyName::ROBOT_21;
}

} // namespace game
