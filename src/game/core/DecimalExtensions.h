#pragma once
#include <string>

#include "engine/text/Decimal.h"

namespace game {

struct DecimalExtensions {
    /// The way that the people write it who pay in this currency; for a currency that no culture has, "4.50 XYZ".
    static std::string FormatCurrency(const engine::Decimal& amount, const std::string& currencyCode);
};

} // namespace game
