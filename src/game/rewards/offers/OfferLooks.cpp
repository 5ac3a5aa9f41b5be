/*
 * Looks up the header and picture of an offer by its key name in one constant table. Both lookups
 * take the first row with an equal key and have a fallback, so an offer with an unknown key can
 * still be shown.
 */
#include "game/rewards/offers/OfferLooks.h"

#include "game/localization/Localizer.h"

namespace game {

using namespace engine;

namespace {

// One row for each key name. The header is a localization key, not the text to show, and the
// picture is a sprite name. Rows may share either one.
struct LooksOfKey {
    std::string_view keyName;
    const char* header;
    const char* picture;
};

// clang-format off
constexpr LooksOfKey LOOKS_OF_KEYS[] = {
    {OfferKeyName::GOLD,           "lblGoldPack",    "gold_pack"},
    {OfferKeyName::SILVER,         "lblSilverPack",  "silver_pack"},
    {OfferKeyName::VIP,            "lblVipPack",     "vip_pack"},
    {OfferKeyName::STARTER_PACK,   "lblStarterPack", "starter_pack_mini"},
    {OfferKeyName::SPECIAL,        "lblSpecialPack", "special_pack_01"},
    {OfferKeyName::GREAT,          "lblSpecialPack", "special_pack_02"},
    {OfferKeyName::ROBOT_21,       "lblRobot21",     "robot_21_pack_mini"},
    {OfferKeyName::ROBOT_21_GREAT, "lblRobot21",     "robot_21_pack_mini"},
};
// clang-format on

} // namespace

std::string OfferLooks::Header(const std::string& keyName) {
    const LooksOfKey* looks = std::ranges::find(LOOKS_OF_KEYS, keyName, &LooksOfKey::keyName);
    // The fallback "Pack" is a fixed text and is not translated.
    return looks == std::end(LOOKS_OF_KEYS) ? "Pack" : Localizer::GetText(looks->header);
}

std::string OfferLooks::Picture(const std::string& keyName) {
    const LooksOfKey* looks = std::ranges::find(LOOKS_OF_KEYS, keyName, &LooksOfKey::keyName);
    return looks == std::end(LOOKS_OF_KEYS) ? "" : looks->picture;
}

} // namespace game
