#include "game/shop/BrimvaleProduct.h"

#include "engine/core/Log.h"
#include "game/core/HelpTools.h"
#include "game/core/json/JsonPrefs.h"

namespace game {

using namespace engine;

namespace {
struct Market {
    const char* name;
    Store store;
};

// clang-format off
constexpr Market MARKETS[] = {
    {"google",       Store::GooglePlay},
    {"amazon",       Store::AmazonApps},
    {"appstore",     Store::AppleAppStore},
    {"appstore_mac", Store::MacAppStore},
    {"winstore",     Store::WindowsStore},
};
// clang-format on
} // namespace

BrimvaleProduct::BrimvaleProduct(const JsonPrefs& prefs)
    : ID(prefs.ValueString("id")),
      Title(prefs.ValueString("title")),
      SpriteName(prefs.ValueString("spriteName")),
      VIPSeconds(prefs.ValueInt("vipSeconds")),
      Price(prefs.ValuePrice("price")),
      BonusPrice(prefs.ValuePrice("bonusPrice")),
      CostForPlayer(prefs.ValueDouble("costForPlayer")),
      Currency(prefs.ValueString("currency")),
      IsActive(prefs.ValueBool("isActive")),
      IDInt(prefs.ValueInt("idInt")),
      ShowBonusPrice(prefs.ValueBool("showBonusPrice")),
      Animated(prefs.ValueBool("animated")),
      ForCash(prefs.ValueBool("forCash")) {
    HelpTools::TryParseToEnum(prefs.ValueString("type"), Type, true);
    HelpTools::TryParseToEnum(prefs.ValueString("iapType"), IAPProductType, true);
    for (const engine::Value& element : prefs.ValueObjectList("aliases")) {
        const std::string& alias = element["alias"].AsText();
        const auto* market = std::ranges::find(MARKETS, element["market"].AsText(), &Market::name);
        if (market == std::end(MARKETS) || alias.empty()) continue;
        if (!Aliases.try_emplace(market->store, alias).second) {
            engine::Log::Error("Duplicate alias found: {} => {}", alias, NameOf(market->store));
        }
    }
}

} // namespace game
