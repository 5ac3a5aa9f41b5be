/*
 * Turns an amount of money into what the player sees (a number, a colour, a picture) and into the
 * table exchanged with the server. Most of it needs just the price itself, but the balance check
 * asks the profile and the colour depends on the current interface. ToDictionary and
 * FromDictionary share the same two keys, so a renamed key must change in both.
 */
#include "game/data/Price.h"

#include "engine/text/Case.h"
#include "game/core/MiscTools.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

namespace {

struct MoneyColor {
    Interface interface;
    PriceCurrency currency;
    int red, green, blue;
};

// clang-format off
constexpr MoneyColor MONEY_COLORS[] = {
    {Interface::Lumisk,  PriceCurrency::Gold,   210, 135, 55},
    {Interface::Lumisk,  PriceCurrency::Silver, 130, 175, 175},
    {Interface::Gathmor, PriceCurrency::Gold,   232, 208, 166},
    {Interface::Gathmor, PriceCurrency::Silver, 232, 208, 166},
};
// clang-format on

} // namespace

bool Price::PlayerHasThisMoney() const { return ProfileInfo::GetMoneyValue(currency) >= value; }

std::string Price::LocalizedValue() const { return MiscTools::GetCultureSpecificFormatOfNumber(value); }
std::string Price::SpriteName() const { return Lower(NameOf(currency)); }
std::string Price::ToString() const { return fmt::format("(currency: {}, value = {})", NameOf(currency), value); }

// The first row that matches both the current interface and the currency wins. An interface
// without rows, such as Polvrek, gets white. Dividing by 255 brings the components into the range
// 0 to 1.
Color Price::MoneySpecificColor() const {
    for (const MoneyColor& row : MONEY_COLORS) {
        if (row.interface != GameFacts::CurInterface() || row.currency != currency) continue;
        return Color(row.red, row.green, row.blue, 255) / 255.f;
    }
    return Colors::WHITE;
}

std::string Price::GetBankSpriteByPriceRange() const {
    if (value < 0) return "gold_0";
    const int step = currency == PriceCurrency::Gold ? 5 : 1000;
    // Taking 1 off keeps a full step in the lower picture: 5 gold gives 0, 6 gives 1, and from 26
    // on it stays 5. Silver first moves up at 1001.
    const int heap = std::clamp((value - 1) / step, 0, 5);
    return fmt::format("{}_{}", currency == PriceCurrency::Gold ? "gold" : "silver", heap);
}

Value::Table Price::ToDictionary() const { return {{"currency", NameOf(currency)}, {"value", std::to_string(value)}}; }

Price Price::FromDictionary(const Value& dictionary) {
    const Value::Table& members = dictionary.AsTable();
    return {CollectionExtensions::ExtractOrDefault<int>(members, "value"),
            CollectionExtensions::ExtractOrDefault<PriceCurrency>(members, "currency")};
}

} // namespace game
