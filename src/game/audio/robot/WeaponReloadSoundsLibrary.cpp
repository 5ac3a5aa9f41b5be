/*
 * Maps weapon types to the clip that tells of a finished reload. Usual weapons have a list for
 * each type, while super weapons share two. Both paths end in Pick, which draws at random and
 * falls back to the default clip.
 */
#include "game/audio/robot/WeaponReloadSoundsLibrary.h"

#include "engine/core/Log.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/data/catalogue/ConsumableInfo.h"

namespace game {

using namespace engine;

WeaponReloadSoundsLibrary::Clip WeaponReloadSoundsLibrary::GetClipForPlayingByUsualWeaponType(
    UsualWeaponTypes type) const {
    switch (type) {
        case UsualWeaponTypes::Machinegun: return Pick(soundForMachinegun);
        case UsualWeaponTypes::GrenadeLauncher: return Pick(soundForGrenadeLauncher);
        case UsualWeaponTypes::RocketLauncher: return Pick(soundForRocketLauncher);
        case UsualWeaponTypes::GaussGun: return Pick(soundForGaussGun);
        case UsualWeaponTypes::UniquePowerGun: return Pick(soundForUniquePowerGun);
        case UsualWeaponTypes::UniqueMachineGun: return Pick(soundForUniqueMachineGun);
        case UsualWeaponTypes::UniqueRocketLauncher: return Pick(soundForUniqueRocketLauncher);
        case UsualWeaponTypes::None: break;
    }
    // None is a caller's mistake here, so it is logged, yet the default clip is still returned.
    Log::Error("WeaponReloadSoundsLibrary.GetClipForPlayingByUsualWeaponType(UsualWeaponTypes.None)");
    return defaultWeponReloadSoud;
}

WeaponReloadSoundsLibrary::Clip WeaponReloadSoundsLibrary::GetClipForPlayingBySuperWeaponType(
    SuperWeaponType type) const {
    if (type == SuperWeaponType::Drone) return Pick(soundForAllDrones);
    if (type == SuperWeaponType::ATGW) return Pick(soundForAllSuperWeaponsWithShell);
    // Other super weapons get no clip and no error, and the caller must test for null. The default
    // stands in only for an empty list of drones or ATGW.
    return nullptr;
}

WeaponReloadSoundsLibrary::Clip WeaponReloadSoundsLibrary::Pick(const std::vector<Clip>& clips) const {
    return clips.empty() ? defaultWeponReloadSoud : CollectionExtensions::GetRandomItem(clips);
}

} // namespace game
