#include "game/core/DecimalExtensions.h"

#include "engine/text/Case.h"
#include "engine/text/FormatText.h"

namespace game {

using namespace engine;

std::string DecimalExtensions::FormatCurrency(const Decimal& amount, std::string_view currencyCode) {
    if (const Culture* culture = Culture::ForCurrency(currencyCode)) return culture->Currency(amount);
    return Culture::Invariant().ByPattern(amount, "0.00").value_or(Invariant(amount)) + " " + Upper(currencyCode);
}

} // namespace game
