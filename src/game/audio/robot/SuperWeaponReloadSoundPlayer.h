#pragma once
#include <memory>

#include "engine/content/Asset.h"

namespace game {

class BattleConsumable;
class WeaponReloadSoundsLibrary;

/// Sounds when the player's super weapon has cooled down.
class SuperWeaponReloadSoundPlayer {
public:
    SuperWeaponReloadSoundPlayer(std::shared_ptr<BattleConsumable> consumable,
                                 engine::Asset<WeaponReloadSoundsLibrary> library);

    /// Each frame.
    void CustomUpdate();

private:
    std::shared_ptr<BattleConsumable> superWeaponConsumable;
    engine::Asset<WeaponReloadSoundsLibrary> weaponReloadSoundsLibrary;
    bool lastCheckWeaponReadyForUse = true; ///< so one that is ready from the start stays silent
};

} // namespace game
