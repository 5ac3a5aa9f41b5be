#pragma once
#include <vector>

#include "game/data/catalogue/VehicleInfo.h"

namespace game {

/// One module type, the same for all vehicles: which parameters it raises and what its levels cost. How much a level
/// raises them stands in `VehicleInfo`.
class ModuleData : public EntityData {
public:
    explicit ModuleData(const JsonPrefs& data);

    ShopItemType Type() const override { return ShopItemType::Module; }
    /// In silver. Beyond the last level its price stays.
    Price GetPriceForLevel(int level) const;
    /// For the installed vehicle.
    Price GetPriceForNextUpgrade() const;
    engine::Value::Table ToDictionary() const;

    ModuleType type;
    VehicleInfo::VehicleParameter primaryParameter;
    VehicleInfo::VehicleParameter secondaryParameter;

private:
    float priceRatio;
    std::vector<float> prices;
};

} // namespace game
