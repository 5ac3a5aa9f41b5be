/*
 * Declares the reload clips and the two ways to ask for one, by usual weapon type or by super
 * weapon type. Both choose a list and draw from it, so the lists can be of different lengths or
 * empty.
 */
#pragma once
#include <boost/describe/class.hpp>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/content/Asset.h"
#include "game/data/UsualWeaponTypes.h"

namespace game {

// Naming the underlying type lets the enum be passed by value here without its full definition;
// both declarations must agree on int.
enum class SuperWeaponType : int;

/// What the player hears when a weapon is ready again. A kind without clips takes the default.
class WeaponReloadSoundsLibrary {
public:
    using Clip = engine::Asset<engine::AudioClip>;

    Clip defaultWeponReloadSoud;
    std::vector<Clip> soundForMachinegun;
    std::vector<Clip> soundForGrenadeLauncher;
    std::vector<Clip> soundForRocketLauncher;
    std::vector<Clip> soundForGaussGun;
    // Used for the ATGW type alone.
    std::vector<Clip> soundForAllSuperWeaponsWithShell;
    std::vector<Clip> soundForAllDrones;
    std::vector<Clip> soundForUniquePowerGun;
    std::vector<Clip> soundForUniqueMachineGun;
    std::vector<Clip> soundForUniqueRocketLauncher;

    Clip GetClipForPlayingByUsualWeaponType(UsualWeaponTypes type) const;
    /// None but for drones and guided missiles.
    Clip GetClipForPlayingBySuperWeaponType(SuperWeaponType type) const;

    // A new list has to be added here as well to be part of the class's description.
    BOOST_DESCRIBE_CLASS(WeaponReloadSoundsLibrary, (),
                         (defaultWeponReloadSoud, soundForMachinegun, soundForGrenadeLauncher, soundForRocketLauncher,
                          soundForGaussGun, soundForAllSuperWeaponsWithShell, soundForAllDrones, soundForUniquePowerGun,
                          soundForUniqueMachineGun, soundForUniqueRocketLauncher),
                         (), ())

private:
    Clip Pick(const std::vector<Clip>& clips) const;
};

} // namespace game
