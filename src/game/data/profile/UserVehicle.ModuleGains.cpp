// What the levels of its modules add to a vehicle.
#include "game/data/profile/UserVehicle.h"

#include "game/data/catalogue/ModuleData.h"
#include "game/data/options/GameData.h"

namespace game {

// Starts from the parameters with all modules at their present levels, then swaps one. A level's
// gain is its whole amount, not a step on top of the level below: going from a gain of 30 to one
// of 45 adds 15.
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
    // Without the vehicle, the level or the module in the catalogues the map stays unchanged.
    if (!upgrade || module == GameData::moduleInfos->end()) return;
    const auto add = [&](VehicleParameter parameter, float gain) {
        const auto entry = map.find(parameter); // a parameter without a base value stays out
        if (entry != map.end()) entry->second += positive ? gain : -gain;
    };
    add(module->second->primaryParameter, upgrade->primaryGain);
    add(module->second->secondaryParameter, upgrade->secondaryGain);
}

} // namespace game
