#include "game/services/analytics/GAEvent.h"

#include <stdexcept>

namespace game::GAEvent {

Subject Converter::ToQuantitySubject(int source, PriceCurrency currency) {
    using enum Subject;
    if (currency == PriceCurrency::Gold) {
        if (source <= 1) return From0To1;
        if (source <= 5) return From2To5;
        if (source <= 10) return From6To10;
        return source <= 25 ? From11To25 : MoreThan25;
    }
    if (currency != PriceCurrency::Silver) throw std::invalid_argument("currency");
    if (source <= 1000) return From0To1000;
    if (source <= 2000) return From1001To2000;
    if (source <= 3000) return From2001To3000;
    return source <= 4000 ? From3001To4000 : MoreThan4000;
}

} // namespace game::GAEvent
