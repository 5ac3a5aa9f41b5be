/*
 * Reads a module's parameters and level prices and works out what an upgrade costs.
 * GetPriceForNextUpgrade finds the level from the installed vehicle and leaves the rest to
 * GetPriceForLevel, which picks the list's price and passes it with the ratio to the shared
 * formula.
 */
#include "game/data/catalogue/ModuleData.h"

#include "game/core/HelpTools.h"
#include "game/core/json/JsonNumbers.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "rules/ModulePriceFormulas.h"

namespace game {

using namespace engine;

using VehicleParameter = VehicleInfo::VehicleParameter;

ModuleData::ModuleData(const JsonPrefs& data)
    : EntityData(data),
      type(HelpTools::GetParsedEnumValue(data.ValueString("type"), ModuleType::None, true, true)),
      primaryParameter(
          HelpTools::GetParsedEnumValue(data.ValueString("primaryParameter"), VehicleParameter::None, true, true)),
      secondaryParameter(
          HelpTools::GetParsedEnumValue(data.ValueString("secondaryParameter"), VehicleParameter::None, true, true)),
      priceRatio(data.ValueFloat("priceRatio")) {
    for (const engine::Value& price : data.ValueObjectList("prices")) {
        // An unreadable price becomes 0 instead of being dropped, so that the prices after it keep
        // their levels.
        prices.push_back(static_cast<float>(ToReal(price).value_or(0)));
    }
}

Price ModuleData::GetPriceForLevel(int level) const {
    // Has to come before the clamp: for an empty list the upper bound would be -1, below the lower
    // one.
    if (prices.empty()) return Price::Silver(0);
    // With five prices, level 1 takes element 0, and level 7 gives 6, which is cut to element 4.
    // Level 0 also takes element 0.
    const int element = std::clamp(level - 1, 0, static_cast<int>(prices.size()) - 1);
    return Price::Silver(rules::ModulePrice(prices[static_cast<std::size_t>(element)], priceRatio));
}

Price ModuleData::GetPriceForNextUpgrade() const {
    const auto installed = ProfileInfo::InstalledVehicleUpgrades();
    // Without installed upgrades the module counts as level 0, so the price is that of level 1.
    return GetPriceForLevel((installed ? installed->GetModuleLevel(type) : 0) + 1);
}

engine::Value::Table ModuleData::ToDictionary() const {
    engine::Value::List list(prices.begin(), prices.end());
    return {{"type", NameOf(type)},
            {"primaryParameter", NameOf(primaryParameter)},
            {"secondaryParameter", NameOf(secondaryParameter)},
            {"priceRatio", fmt::format("{:.2f}", priceRatio)},
            {"prices", std::move(list)}};
}

} // namespace game
