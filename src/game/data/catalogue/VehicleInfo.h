#pragma once
#include <map>
#include <vector>

#include "engine/value/OrderedMap.h"
#include "game/data/ModuleType.h"
#include "game/data/catalogue/EntityData.h"

namespace game {

/// A vehicle as the catalogue describes it: class, group, base parameters and the gains of every module level.
class VehicleInfo : public EntityData {
public:
    ENUM_IN_CLASS(VehicleParameter, int, None = 0, Armor = 1, Damage = 2, Speed = 3, RoF = 4, Count = 5,
                  RocketDamage = 6, IRCMRoF = 7, TurretRotationSpeed = 8, BulletSpeed = 9)
    ENUM_IN_CLASS(TankType, int, Light = 0, Medium = 1, Heavy = 2, Killer = 3)

    using Parameters = engine::OrderedMap<VehicleParameter, float>;

    /// What one level of a module adds. A level carries its whole gain: levels are never summed.
    struct ModuleUpgrade {
        float primaryGain = 0;
        float secondaryGain = 0;

        engine::Value::Table ToDictionary() const {
            return {{"primaryGain", primaryGain}, {"secondaryGain", secondaryGain}};
        }
    };

    explicit VehicleInfo(const JsonPrefs& data);

    ShopItemType Type() const override { return ShopItemType::Vehicle; }
    bool LockCondition() const override; ///< an owned vehicle is never locked
    std::string Description() const override { return vehicleName; }
    bool IsPurchased() const;

    std::string HangarShopItemSprite() const; ///< "unit_07"
    std::string TemplateName() const;         ///< "07_ZGM"
    std::string TemplateNameHangar() const { return TemplateName() + "_hangar"; }
    std::string TemplateNameBattle() const { return TemplateName() + "_battle"; }
    std::string TemplateNameBot() const { return TemplateName() + "_bot"; }

    /// Localization key of a parameter's gain; empty for one that nothing raises.
    static std::string GetParameterLocKey(VehicleParameter parameter);

    /// None for a level that the vehicle does not have.
    const ModuleUpgrade* FindUpgrade(ModuleType type, int level) const;
    int ModuleUpgradesMaxLevel(ModuleType type) const;
    float BaseParameter(VehicleParameter parameter) const;

    std::string vehicleName;
    int vehicleGroup = 0; ///< from 1; prices and matchmaking go by it
    TankType tankType = TankType::Light;
    bool isIgnoringCritHits = false; ///< no vehicle of this product does
    Parameters baseParams;

private:
    std::map<ModuleType, std::vector<ModuleUpgrade>> moduleUpgrades; ///< element 0 is level 1
};

} // namespace game
