#include "game/rewards/OfferKeyName.h"

namespace game {

namespace {
// clang-format off
constexpr std::pair<std::string_view, const char*> KEY_NAMES[] = {
    {"brimvale.vip_offer",            "VipOffer"},
    {"brimvale.starter_pack",         "StarterPack"},
    {"brimvale.gold_offer",           "GoldOffer"},
    {"brimvale.silver_offer",         "SilverOffer"},
    {"brimvale.special_offer",        "SpecialOffer"},
    {"brimvale.great_offer",          "GreatOffer"},
    {"brimvale.21_robot_offer",       "Robot21"},
    {"brimvale.21_robot_great_offer", "Robot21GreatOffer"},
};
// clang-format on
} // namespace

std::string OfferKeyName::ConvertProductIDToKeyName(std::string_view productId) {
    for (const auto& [id, keyName] : KEY_NAMES) {
        if (id == productId) return keyName;
    }
    return "Unknown";
}

} // namespace game
