#pragma once
#include <vector>

#include "game/data/catalogue/Entity.h"
#include "game/data/catalogue/EntityData.h"

namespace game {

/// A shop item that bundles consumables and other rewards.
class ConsumableKitInfo : public EntityData {
public:
    explicit ConsumableKitInfo(const JsonPrefs& prefs);

    ShopItemType Type() const override { return ShopItemType::ConsumableKit; }

    std::string icon;
    std::string localizationKey;
    std::vector<Brimvale::Entity> items;
};

} // namespace game
