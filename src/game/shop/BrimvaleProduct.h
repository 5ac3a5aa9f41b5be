#pragma once
#include <map>
#include <optional>
#include <string>

#include "engine/value/Enum.h"
#include "game/data/Price.h"

namespace game {

class JsonPrefs;

/// Where a product's own id of one store belongs to.
ENUM(Store, int, GooglePlay = 0, MacAppStore = 1, AppleAppStore = 2, WindowsStore = 3, AmazonApps = 4)
/// How the store treats a product.
ENUM(StoreProductType, int, Consumable = 0, NonConsumable = 1, Subscription = 2)

/// One product of the bank, sold for real money.
class BrimvaleProduct {
public:
    /// The bank tab that sells it.
    ENUM_IN_CLASS(ProductType, int, Silver = 0, Gold = 1, Vip = 2, Kit = 3)

    explicit BrimvaleProduct(const JsonPrefs& prefs);

    std::string ID; ///< in the store and the catalogue
    ProductType Type = ProductType::Silver;
    std::string Title;
    std::string SpriteName;
    std::map<Store, std::string> Aliases;
    StoreProductType IAPProductType = StoreProductType::Consumable;
    int VIPSeconds;
    std::optional<game::Price> Price;      ///< what it gives
    std::optional<game::Price> BonusPrice; ///< the part of it on the sticker
    double CostForPlayer;                  ///< real money, when the store can't tell
    std::string Currency;                  ///< of that cost
    bool IsActive;

    // In the catalogue, but not used by the game.
    int IDInt;
    bool ShowBonusPrice;
    bool Animated;
    bool ForCash;
};

} // namespace game
