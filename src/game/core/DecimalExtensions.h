#pragma once
#include <string>
#include <string_view>

#include "engine/text/Decimal.h"

namespace game::DecimalExtensions {

/// As people who pay in that currency write it; "4.50 XYZ" for one that nobody knows.
std::string FormatCurrency(const engine::Decimal& amount, std::string_view currencyCode);

} // namespace game::DecimalExtensions
