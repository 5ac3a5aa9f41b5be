/*
 * Holds two sets of constants, key names and store product ids, and the conversion from an id to
 * its key name.
 */
#pragma once
#include <string>
#include <string_view>

namespace game {

/// The name that chooses the looks of a special offer.
struct OfferKeyName {
    // A new offer needs a key name here, a product id below and a row in the table of
    // ConvertProductIDToKeyName; without the row it comes out as Unknown.
    static constexpr const char* VIP = "VipOffer";
    static constexpr const char* STARTER_PACK = "StarterPack";
    static constexpr const char* GOLD = "GoldOffer";
    static constexpr const char* SILVER = "SilverOffer";
    static constexpr const char* SPECIAL = "SpecialOffer";
    static constexpr const char* GREAT = "GreatOffer";
    static constexpr const char* ROBOT_21 = "Robot21";
    static constexpr const char* ROBOT_21_GREAT = "Robot21GreatOffer";
    // Has no product id of its own.
    static constexpr const char* UNKNOWN = "Unknown";

    // Ids are compared whole and with regard to case, so one changed letter breaks the match.
    static constexpr const char* PRODUCT_ID_VIP = "brimvale.vip_offer";
    static constexpr const char* PRODUCT_ID_STARTER_PACK = "brimvale.starter_pack";
    static constexpr const char* PRODUCT_ID_GOLD = "brimvale.gold_offer";
    static constexpr const char* PRODUCT_ID_SILVER = "brimvale.silver_offer";
    static constexpr const char* PRODUCT_ID_SPECIAL = "brimvale.special_offer";
    static constexpr const char* PRODUCT_ID_GREAT = "brimvale.great_offer";
    static constexpr const char* PRODUCT_ID_ROBOT_21 = "brimvale.21_robot_offer";
    static constexpr const char* PRODUCT_ID_ROBOT_21_GREAT = "brimvale.21_robot_great_offer";

    /// `UNKNOWN` for any other product.
    static std::string ConvertProductIDToKeyName(std::string_view productId);
};

} // namespace game
