#include "game/data/profile/UserVehicle.h"

#include "game/data/catalogue/ModuleData.h"
#include "game/data/options/GameData.h"

namespace game {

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

UserVehicle::Parameters UserVehicle::GetParameters(ModuleType type, int level) const {
    Parameters map = GetRealParameters(true, true, false);
    ApplyModule(map, type, GetModuleLevel(type), false);
    ApplyModule(map, type, level, true);
    return map;
}

void UserVehicle::ApplyModule(Parameters& map, ModuleType type, int level, bool positive) const {
    const auto info = Info();
    const VehicleInfo::ModuleUpgrade* upgrade = info ? info->FindUpgrade(type, level) : nullptr;
    const auto module = GameData::moduleInfos->find(type);
    if (!upgrade || module == GameData::moduleInfos->end()) return;
    const auto add = [&](VehicleParameter parameter, float gain) {
        const auto entry = map.find(parameter); // a parameter without a base value stays out
        if (entry != map.end()) entry->second += positive ? gain : -gain;
    };
    add(module->second->primaryParameter, upgrade->primaryGain);
    add(module->second->secondaryParameter, upgrade->secondaryGain);
}

} // namespace game
