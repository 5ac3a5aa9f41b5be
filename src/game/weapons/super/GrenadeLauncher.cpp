/*
 * Creates a whole salvo hidden, then throws it one by one on a repeating timer. A grenade moves
 * from initialGrenades to throwedGrenades when thrown and leaves the second list when it explodes
 * or gives up. Once both lists are empty the launcher removes itself.
 */
#include "game/weapons/super/GrenadeLauncher.h"

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/shells/DamageMessage.h"
#include "game/weapons/shells/VehiclesInBlast.h"
#include "game/weapons/super/Grenade.h"

namespace game {

using namespace engine;

void GrenadeLauncher::OnNetworkInstantiate(const MessageInfo& info) {
    SuperWeapon::OnNetworkInstantiate(info);
    if (!CanWork()) return;
    MountOnShotPoint();
    ThrowGrenades(ChooseAimPosition());
    WatchOwnerDeath();
}

Vector3 GrenadeLauncher::ChooseAimPosition() const {
    constexpr float BLIND_DISTANCE = 75;
    if (target) return AimPoint();
    Log::Error("Cannot guide grenade launcher. Target is null!");
    return Object().Position() + Object().Forward() * BLIND_DISTANCE;
}

void GrenadeLauncher::ThrowGrenades(const Vector3& aimPosition) {
    for (int i = 0; i < grenadesAmount; ++i) {
        Grenade& grenade = Content::Instantiate(*grenadeTemplate);
        grenade.Init(*this, *consumableInfo, aimPosition, HitMask());
        initialGrenades.emplace_back(&grenade);
    }
    // Three grenades at 0.33 s leave at about 0, 0.33 and 0.66 s; the next tick finds the queue
    // empty and stops the timer.
    Every(0, throwDelay, On<&GrenadeLauncher::Throwing>(this));
}

void GrenadeLauncher::Throwing() {
    if (initialGrenades.empty()) return CancelTimed();
    // Listed as thrown before it flies, so that the launcher counts it as outstanding from the
    // start.
    const Ref<Grenade> grenade = throwedGrenades.emplace_back(initialGrenades.front());
    initialGrenades.pop_front();
    grenade->Throw(Object().Position(), Object().Rotation(), consumableInfo->activationTime);
    PlayShotEffect(shotEffect);
    PlayAnyOf(shotSounds, Object().Position());
    AnnounceShot(SHELL_TYPE);
}

void GrenadeLauncher::SendDamage(Grenade& grenade) {
    // Other copies of the launcher skip the damage but still strike the grenade off their lists.
    if (IsMine()) {
        for (VehicleController* victim : VehiclesInBlast(grenade.Object().Position(), consumableInfo->radius)) {
            DamageMessage{victim->PlayerId(), CalcPower(victim), ownerId, SHELL_TYPE}.SendAtOnce(*victim);
        }
    }
    DestroyIfDamageSent(grenade);
}

void GrenadeLauncher::DestroyIfDamageSent(Grenade& grenade) {
    std::erase(throwedGrenades, &grenade);
    // The first grenade may explode while others still wait, so an empty throwedGrenades alone
    // does not end the salvo.
    if (throwedGrenades.empty() && initialGrenades.empty()) RemoveFromBattle();
}

void GrenadeLauncher::OnDestroyed() {
    // Unthrown grenades have no timer of their own yet and would stay behind hidden. Those in the
    // air finish their flight without the launcher.
    for (const Ref<Grenade>& unthrown : initialGrenades) {
        if (unthrown) Destroy(unthrown->Object());
    }
    SuperWeapon::OnDestroyed();
}

} // namespace game
