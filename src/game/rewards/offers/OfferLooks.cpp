#include "game/rewards/offers/OfferLooks.h"

#include "game/localization/Localizer.h"

namespace game {

using namespace engine;

namespace {

struct LooksOfKey {
    std::string_view keyName;
    const char* header;
    const char* picture;
};

// clang-format off
constexpr LooksOfKey LOOKS_OF_KEYS[] = {
    {"GoldOffer",         "lblGoldPack",    "gold_pack"},
    {"SilverOffer",       "lblSilverPack",  "silver_pack"},
    {"VipOffer",          "lblVipPack",     "vip_pack"},
    {"StarterPack",       "lblStarterPack", "starter_pack_mini"},
    {"SpecialOffer",      "lblSpecialPack", "special_pack_01"},
    {"GreatOffer",        "lblSpecialPack", "special_pack_02"},
    {"Robot21",           "lblRobot21",     "robot_21_pack_mini"},
    {"Robot21GreatOffer", "lblRobot21",     "robot_21_pack_mini"},
};
// clang-format on

} // namespace

std::string OfferLooks::Header(const std::string& keyName) {
    const LooksOfKey* looks = std::ranges::find(LOOKS_OF_KEYS, keyName, &LooksOfKey::keyName);
    return looks == std::end(LOOKS_OF_KEYS) ? "Pack" : Localizer::GetText(looks->header);
}

std::string OfferLooks::Picture(const std::string& keyName) {
    const LooksOfKey* looks = std::ranges::find(LOOKS_OF_KEYS, keyName, &LooksOfKey::keyName);
    return looks == std::end(LOOKS_OF_KEYS) ? "" : looks->picture;
}

} // namespace game
