/*
 * Builds the price text once, in the constructor: the dollar sign goes before the number without a
 * space, the other currencies' words after it with one.
 */
#include "game/social/SocialPrice.h"

#include "engine/text/Decimal.h"

namespace game {

namespace {
std::string Word(SocialCurrency currency) {
    switch (currency) {
        case SocialCurrency::Mailik: return "мэйликов";
        case SocialCurrency::Ok: return "ОК";
        case SocialCurrency::Vote: return "голосов";
        case SocialCurrency::Dollar: return "$";
    }
    // Reached only by a value outside the enum.
    return {};
}
} // namespace

SocialPrice::SocialPrice(float value, SocialCurrency currency) : value(value), currency(currency) {
    const std::string number = engine::Invariant(value);
    priceString = currency == SocialCurrency::Dollar ? Word(currency) + number : number + " " + Word(currency);
}

} // namespace game
