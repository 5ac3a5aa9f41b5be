// What a camouflage or an energy block adds to the vehicle that wears it: its gains in options.json, as "damageGain".
#include "game/data/profile/UserVehicle.h"

#include "game/data/catalogue/BodykitData.h"
#include "game/data/options/GameData.h"

namespace game {

UserVehicle::Parameters UserVehicle::GetParametersWithBodykit(int bodyKitId, ShopItemType itemType) const {
    Parameters map = GetRealParameters(itemType == ShopItemType::Pattern, itemType == ShopItemType::Decal, false);
    const auto apply = [&](const auto& catalogue) {
        const auto bodykit = catalogue.find(bodyKitId);
        if (bodykit != catalogue.end()) ApplyBodykitEffect(map, *bodykit->second);
    };
    if (itemType == ShopItemType::Pattern) apply(*GameData::patternInfos);
    if (itemType == ShopItemType::Decal) apply(*GameData::decalInfos);
    return map;
}

void UserVehicle::ApplyBodykitEffect(Parameters& map, const BodykitData& bodykit) const {
    const auto info = Info();
    if (!info) return;
    for (const auto& [parameter, gain] : bodykit.Gains()) map[parameter] += gain * info->BaseParameter(parameter);
}

} // namespace game
