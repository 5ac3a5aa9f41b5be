#pragma once
#include <memory>

#include "game/data/UsualWeaponTypes.h"
#include "game/data/catalogue/BodykitData.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/profile/VehicleUpgrades.h"

namespace game {

/// A vehicle as a player fields it, with the parameters that its modules and cosmetics give it. They are those of the
/// moment in which it was made.
class UserVehicle {
public:
    using Parameters = VehicleInfo::Parameters;
    using VehicleParameter = VehicleInfo::VehicleParameter;

    /// Without upgrades the vehicle has none.
    UserVehicle(int id, std::shared_ptr<VehicleUpgrades> upgrades, UsualWeaponTypes weaponType);

    int Id() const { return id; }
    UsualWeaponTypes WeaponType() const { return weaponType; }
    const std::shared_ptr<VehicleUpgrades>& Upgrades() const { return upgrades; }
    /// None when the catalogue lacks it; its parameters are 0 then.
    std::shared_ptr<VehicleInfo> Info() const;
    int GetModuleLevel(ModuleType type) const { return upgrades->GetModuleLevel(type); }

    float Parameter(VehicleParameter parameter) const;
    float Armor() const { return Parameter(VehicleParameter::Armor); }
    float Damage() const { return Parameter(VehicleParameter::Damage); }
    float RocketDamage() const { return Parameter(VehicleParameter::RocketDamage); }
    float Speed() const { return Parameter(VehicleParameter::Speed); }
    float RoF() const { return Parameter(VehicleParameter::RoF); }
    float IRCMRoF() const { return Parameter(VehicleParameter::IRCMRoF); }

    /// Worked out anew.
    Parameters GetRealParameters(bool ignoreCamo, bool ignoreDecal, bool ignoreModule) const;
    /// With one module at another level and without cosmetics.
    Parameters GetParameters(ModuleType type, int level) const;
    /// As if this camouflage or decal replaced the installed one.
    Parameters GetParametersWithBodykit(int bodyKitId, ShopItemType itemType) const;

    /// Adds the gains of one level to `map`, or takes them off; level 0 has none.
    void ApplyModule(Parameters& map, ModuleType type, int level, bool positive) const;
    void ApplyBodykitEffect(Parameters& map, const BodykitData& bodykit) const;

    /// The same vehicle, whatever its upgrades.
    friend bool operator==(const UserVehicle& a, const UserVehicle& b) { return a.id == b.id; }

private:
    int id;
    UsualWeaponTypes weaponType;
    std::shared_ptr<VehicleUpgrades> upgrades;
    Parameters parameters;
};

} // namespace game
