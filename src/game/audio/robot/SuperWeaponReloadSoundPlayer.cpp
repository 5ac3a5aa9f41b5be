/*
 * Watches one consumable and plays a clip on the frame it turns from not ready to ready.
 * CustomUpdate has to run steadily, since it compares the present state only with that of its last
 * call.
 */
#include "game/audio/robot/SuperWeaponReloadSoundPlayer.h"

#include "game/audio/AudioDispatcher.h"
#include "game/audio/robot/WeaponReloadSoundsLibrary.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/weapons/consumables/BattleConsumable.h"

namespace game {

using namespace engine;

SuperWeaponReloadSoundPlayer::SuperWeaponReloadSoundPlayer(std::shared_ptr<BattleConsumable> consumable,
                                                           Asset<WeaponReloadSoundsLibrary> library)
    : superWeaponConsumable(std::move(consumable)), weaponReloadSoundsLibrary(std::move(library)) {}

void SuperWeaponReloadSoundPlayer::CustomUpdate() {
    const bool isReady = superWeaponConsumable->ReadyForUse();
    // The state is stored before the checks below, so a moment that passes without a camera or
    // library is not made up for later. Not ready, ready, ready gives one sound, on the second
    // call.
    const bool wasReady = std::exchange(lastCheckWeaponReadyForUse, isReady);
    if (!isReady || wasReady || !weaponReloadSoundsLibrary || !BattleCamera::HasInstance()) return;
    const SuperWeaponType type = superWeaponConsumable->consumableInfo->SuperWeaponType();
    if (const auto clip = weaponReloadSoundsLibrary->GetClipForPlayingBySuperWeaponType(type)) {
        AudioDispatcher::PlayClipAtPosition(clip, BattleCamera::Instance()->Object().Position());
    }
}

} // namespace game
