/*
 * Writes an amount as the culture of its currency does, or with two decimals and the upper-case
 * code when none matches.
 */
#include "game/core/DecimalExtensions.h"

#include "engine/text/Case.h"
#include "engine/text/Culture.h"

using namespace engine;

namespace game {

std::string DecimalExtensions::FormatCurrency(const Decimal& amount, const std::string& currencyCode) {
    if (const Culture* culture = Culture::ForCurrency(currencyCode)) return culture->Currency(amount);
    return *Culture::Invariant().ByPattern(amount, "0.00") + " " + Upper(currencyCode);
}

} // namespace game
