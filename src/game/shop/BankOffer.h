#pragma once
#include <optional>
#include <string>

#include "game/core/json/JsonPrefs.h"

namespace game {

/// A discount on money in the bank: the product then gives this amount.
class BankOffer {
public:
    explicit BankOffer(const JsonPrefs& prefs) : ID(prefs.ValueString("id")), Price(prefs.ValuePrice("price")) {}

    std::string ID; ///< of the product
    std::optional<game::Price> Price;
};

/// A discount on VIP time: the product then gives this much more.
class VIPOffer {
public:
    explicit VIPOffer(const JsonPrefs& prefs)
        : ID(prefs.ValueString("id")), DurationDiff(prefs.ValueInt("durationDiff")) {}

    std::string ID; ///< of the product
    int DurationDiff;
};

} // namespace game
