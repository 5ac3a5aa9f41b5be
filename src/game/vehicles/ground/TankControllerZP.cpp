/*
 * Keeps count of the terrain contacts, from which `CheckIsOnGround` answers for the owner, and
 * adds the effects and sounds of this tank. The spawn first lets the base finish, then sorts the
 * wheels into smart and plain ones. A respawn merely raises a flag, and `OnFrame` plays the effect
 * once the tank is ready for it.
 */
#include "game/vehicles/ground/TankControllerZP.h"

#include "engine/physics/Contact.h"
#include "game/audio/AudioDispatcher.h"
#include "game/audio/voice/DamageTakenVoiceHandler.h"
#include "game/battle/flow/BattleController.h"
#include "game/vehicles/ground/parts/Wheel.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

namespace {
// Both contact callbacks add or subtract this same number, which keeps the counter balanced. With
// two terrain objects touched and one left, it stands at 1 and the tank still counts as grounded.
int TerrainTouches(const Contact& collision) {
    return LayerMask(BattleController::TerrainLayerMask()).Has(collision.object.Layer()) ? 1 : 0;
}
} // namespace

Task<> TankControllerZP::OnNetworkInstantiate(MessageInfo info) {
    const auto baseSpawn = StartTask(TankController::OnNetworkInstantiate(info));
    co_yield Until(baseSpawn);
    damageTakenVoiceHandler = std::make_shared<DamageTakenVoiceHandler>();
    // The list is emptied before the loop, which walks the old content while plain wheels are
    // pushed back into `wheels`. Walking `wheels` itself would break its iterators.
    for (const Ref<Wheel>& wheel : std::exchange(wheels, {})) {
        if (auto* smart = dynamic_cast<SmartWheelZP*>(wheel.Get())) {
            smartWheels.emplace_back(smart);
            // Keeps the longest time, so curves that end at 0.5 and 0.8 seconds give 0.8.
            timeWithoutGroundContactMax =
                std::max(timeWithoutGroundContactMax, smart->mutationOverTimeWithoutGroun.LastTime());
        } else {
            wheels.push_back(wheel);
        }
    }
}

void TankControllerZP::OnContactBegan(const Contact& collision) { groundTouchCounter += TerrainTouches(collision); }
void TankControllerZP::OnContactEnded(const Contact& collision) { groundTouchCounter -= TerrainTouches(collision); }

void TankControllerZP::OnFrame() {
    TankController::OnFrame();
    ShowRespawnEffectIfNeed();
}

void TankControllerZP::Respawn(Vector3 position, Quaternion rotation, bool restoreLife) {
    TankController::Respawn(position, rotation, restoreLife);
    needShowRespawnEffect = true;
}

void TankControllerZP::ShowRespawnEffectIfNeed() {
    // The order of the tests matters: the flag is cleared only when the tank is initialized and
    // available, so a request made earlier waits for a later frame.
    if (!isInitialized || !isAvailable || !std::exchange(needShowRespawnEffect, false)) return;
    SceneObject& at = MiddleBottomPoint ? *MiddleBottomPoint : Object();
    EffectPoolDispatcher::GetFromPool(respawnEffect, at.Position(), at.Rotation(), true, &at);
}

void TankControllerZP::OurVehicleTakeDamage() {
    // The handler is null until the spawn has got past the base's part, so damage before that
    // makes no sound here.
    if (isAvailable && Armor() >= 1 && damageTakenVoiceHandler) damageTakenVoiceHandler->HandleEvent();
}

void TankControllerZP::PlayExplosionEffect() {
    EffectPoolDispatcher::GetFromPool(explosionTemplate, Object().Position(), Object().Rotation());
}

void TankControllerZP::MissedShootSoundPlay(const Vector3& positionForPlay) {
    AudioDispatcher::PlayClipAtPosition(hitTerrainSound, positionForPlay);
}

} // namespace game
