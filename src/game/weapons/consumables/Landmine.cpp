/*
 * Lays a mine on the terrain and blows it up under a vehicle. Only the owning client arms it,
 * after the activation time, so the trigger checks come to nothing on the others. The owner deals
 * the damage and removes the mine; the others play the explosion when the mine is destroyed.
 */
#include "game/weapons/consumables/Landmine.h"

#include "engine/math/Numbers.h"
#include "engine/math/Rotations.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "game/audio/AudioDispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/shells/DamageMessage.h"
#include "game/weapons/shells/VehiclesInBlast.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

void Landmine::OnNetworkInstantiate(const MessageInfo& info) {
    BattleItem::OnNetworkInstantiate(info);
    if (!consumableInfo) return Abandon(); // it does without its owner
    if (auto* trigger = Object().GetBelow<SphereCollider>()) trigger->SetRadius(consumableInfo->activationRadius);
    if (IsMine()) After(consumableInfo->activationTime, On<&Landmine::Arm>(this));
    PutOnGround();
    if (!info.isReplay) AudioDispatcher::PlayClipAtPosition(layingSound, Object().Position());
}

void Landmine::PutOnGround() {
    constexpr float LIFT = 0.5f, DEEPEST = 100;
    // The ray starts half a unit up, so a mine placed level with the ground or slightly in it
    // still meets the surface from above. If nothing is hit within 100, the mine stays where it
    // was.
    const Vector3 above = Object().Position() + Object().Up() * LIFT;
    const auto ground = Physics::RayCast(above, -UP, DEEPEST, terrainMask, Triggers::Ignore);
    if (!ground) return;
    Object().SetPosition(ground->point);
    Object().SetUp(ground->normal);
}

void Landmine::CheckForExplode(const Collider& other) {
    // Called on entering and on staying, so a vehicle already on the mine when it arms sets it off
    // too. `exploded` keeps further colliders from dealing the damage again.
    if (!activated || exploded || !other.Object().GetAbove<VehicleController>()) return;
    exploded = true;
    PlayEffects();
    for (VehicleController* victim : VehiclesInBlast(Object().Position(), consumableInfo->radius)) {
        // Power is worked out anew for each victim, as it may depend on that vehicle's own
        // parameters.
        DamageMessage message{victim->PlayerId(), CalcPower(victim), ownerId, GunShellInfo::ShellType::Landmine};
        message.distance = Truncate(glm::distance(victim->Object().Position(), Object().Position()));
        message.SendAtOnce(*victim);
    }
    RemoveFromBattle();
}

void Landmine::OnDestroyed() {
    // The other clients learn of the explosion only by the mine's end.
    if (!IsMine() && IsEndWatched()) PlayEffects();
    BattleItem::OnDestroyed();
}

void Landmine::PlayEffects() const {
    if (SceneObject* effect = EffectPoolDispatcher::GetFromPool(explosionEffect, Object().Position(), NO_ROTATION)) {
        // A blast radius of 6 with 3 metres per effect scale gives a scale of 2.
        effect->SetLocalScale(Vector3(Ratio(consumableInfo->radius, DamageRadiusForOneEffectScale)));
    }
    AudioDispatcher::PlayClipAtPosition(explosionSound, Object().Position());
}

} // namespace game
