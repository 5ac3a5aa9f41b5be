/*
 * Works out a vehicle's parameters from its catalogue entry, its module levels and its installed
 * cosmetics. The constructor stores one such result, which Parameter reads, so later changes to
 * the shared upgrades show only in a new GetRealParameters call or a new object.
 */
#include "game/data/profile/UserVehicle.h"

#include "game/data/options/GameData.h"

namespace game {

// The order of the members matters: `parameters` is declared last because its calculation already
// uses the id and the upgrades.
UserVehicle::UserVehicle(int id, std::shared_ptr<VehicleUpgrades> upgrades, UsualWeaponTypes weaponType)
    : id(id),
      weaponType(weaponType),
      upgrades(upgrades ? std::move(upgrades) : std::make_shared<VehicleUpgrades>(id)),
      parameters(GetRealParameters(false, false, false)) {}

std::shared_ptr<VehicleInfo> UserVehicle::Info() const {
    const auto entry = GameData::vehicleInfos->find(id);
    return entry == GameData::vehicleInfos->end() ? nullptr : entry->second;
}

float UserVehicle::Parameter(VehicleParameter parameter) const {
    const auto entry = parameters.find(parameter);
    return entry == parameters.end() ? 0 : entry->second;
}

// Cosmetic gains are shares of the base value, not of the sum so far. With a base of 100, a module
// gain of 50 and a camouflage gain of 0.1 the result is 160, not 165.
UserVehicle::Parameters UserVehicle::GetRealParameters(bool ignoreCamo, bool ignoreDecal, bool ignoreModule) const {
    const auto info = Info();
    if (!info) return {};
    Parameters map = info->baseParams;
    if (!ignoreModule) {
        for (const ModuleType type :
             {ModuleType::Armor, ModuleType::Cannon, ModuleType::Engine, ModuleType::Reloader, ModuleType::Tracks}) {
            ApplyModule(map, type, GetModuleLevel(type), true);
        }
    }
    if (!ignoreCamo) {
        const auto camo = GameData::patternInfos->find(upgrades->CamouflageId());
        if (camo != GameData::patternInfos->end()) ApplyBodykitEffect(map, *camo->second);
    }
    if (!ignoreDecal) {
        const auto decal = GameData::decalInfos->find(upgrades->DecalId());
        if (decal != GameData::decalInfos->end()) ApplyBodykitEffect(map, *decal->second);
    }
    return map;
}

} // namespace game
