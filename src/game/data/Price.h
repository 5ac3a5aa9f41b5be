#pragma once
#include <string>

#include "engine/math/Colors.h"
#include "engine/value/Enum.h"
#include "engine/value/Value.h"

namespace game {

ENUM(PriceCurrency, int, Silver = 0, Gold = 1)

/// An amount of money. Where a price may be missing it is a `std::optional<Price>`.
struct Price {
    int value = 0;
    PriceCurrency currency = PriceCurrency::Silver;

    static Price Gold(int amount) { return {amount, PriceCurrency::Gold}; }
    static Price Silver(int amount) { return {amount, PriceCurrency::Silver}; }

    /// The player's balance of this currency covers it.
    bool PlayerHasThisMoney() const;
    explicit operator bool() const { return value != 0; }

    std::string LocalizedValue() const;
    std::string SpriteName() const; ///< "silver" or "gold"
    std::string ToString() const;
    engine::Color MoneySpecificColor() const;
    /// A picture of the bank, from a few coins to a heap.
    std::string GetBankSpriteByPriceRange() const;

    /// Both members are texts: the server expects them so.
    engine::Value::Table ToDictionary() const;
    /// What is missing or can't be read is 0 and `Silver`.
    static Price FromDictionary(const engine::Value& dictionary);

    bool operator==(const Price&) const = default;
};

} // namespace game
