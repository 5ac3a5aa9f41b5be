/*
 * Finds an offer's key name by its product id in a fixed table.
 */
#include "game/rewards/OfferKeyName.h"

namespace game {

std::string OfferKeyName::ConvertProductIDToKeyName(std::string_view productId) {
    // clang-format off
    constexpr std::pair<std::string_view, const char*> KEY_NAMES[] = {
        {PRODUCT_ID_VIP,            VIP},
        {PRODUCT_ID_STARTER_PACK,   STARTER_PACK},
        {PRODUCT_ID_GOLD,           GOLD},
        {PRODUCT_ID_SILVER,         SILVER},
        {PRODUCT_ID_SPECIAL,        SPECIAL},
        {PRODUCT_ID_GREAT,          GREAT},
        {PRODUCT_ID_ROBOT_21,       ROBOT_21},
        {PRODUCT_ID_ROBOT_21_GREAT, ROBOT_21_GREAT},
    };
    // clang-format on
    for (const auto& [id, keyName] : KEY_NAMES) {
        // Whole ids are compared, so brimvale.21_robot_offer gives Robot21 and
        // brimvale.21_robot_great_offer gives Robot21GreatOffer, whatever the order of the rows.
        if (id == productId) return keyName;
    }
    return UNKNOWN;
}

} // namespace game
