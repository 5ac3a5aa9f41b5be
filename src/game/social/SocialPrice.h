#pragma once
#include <string>

#include "game/social/ISocialService.h"

namespace game {

/// A price in the currency of a social network.
class SocialPrice {
public:
    SocialPrice(float value, SocialCurrency currency);

    float Value() const { return value; }
    SocialCurrency Currency() const { return currency; }
    const std::string& PriceString() const { return priceString; } ///< "5 голосов", "$1"

private:
    float value;
    SocialCurrency currency;
    std::string priceString;
};

/// An item that is sold through a social network.
struct SocialGoods {
    std::string id;
    std::string name;
    SocialPrice price;
};

} // namespace game
