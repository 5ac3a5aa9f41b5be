/*
 * Carries a pooled shell from the muzzle to its impact and back to the pool. Activate loads the
 * shooter's data and switches the object on; each physics step then checks the stretch ahead and
 * either moves the shell or explodes it. Every client may fly its own copy, but only the one for
 * which IsLocal holds looks for a victim and deals damage. After an impact isExploded stops the
 * flight, while the object stays active until its effects are over and Disactivate returns it.
 */
#include "game/weapons/shells/Shell.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/ParticleSystem.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/NewbieProtection.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/TankData.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/aiming/AimingCheckTools.h"
#include "game/weapons/shells/ColliderMarker.h"
#include "game/weapons/shells/DamageMessage.h"
#include "game/weapons/shells/ShellHitDispatcher.h"
#include "game/weapons/shells/ShellPoolManager.h"
#include "game/world/effects/EffectPoolDispatcher.h"
#include "game/world/scenery/Breakable.h"

namespace game {

using namespace engine;

namespace {
constexpr float SHORTEST_LINGERING = 2.5f; ///< seconds in which a spent shell's trail and sounds end
} // namespace

// ---- Life

void Shell::OnCreated() {
    if (shellName.empty()) shellName = Object().name;
}

void Shell::OnEnabled() {
    // Filed under ownerId, so that must be set before the object is switched on and stay the same
    // until it is switched off; otherwise OnDisabled searches the wrong list.
    if (trackingOwnersEnabled) allActiveShells[ownerId].emplace_back(this);
}

void Shell::OnDisabled() {
    if (trackingOwnersEnabled) std::erase(allActiveShells[ownerId], this);
}

void Shell::Activate(VehicleController& owner, int damage, std::uint32_t newHitMask, int newVictimId,
                     GunShellInfo::ShellType newShellType) {
    const TankData& shooter = *owner.data;
    ownerVehicle = &owner;
    ownerId = shooter.playerId;
    // The reduced damage loses its fraction: 45.9 becomes 45.
    Damage = shooter.newbie ? Truncate(static_cast<float>(damage) * NewbieProtection::NEWBIE_DAMAGE_RATIO) : damage;
    speed = shooter.bulletSpeed > 0 ? shooter.bulletSpeed : defaultSpeed;
    hitMask = newHitMask;
    victimId = newVictimId;
    shellType = newShellType == GunShellInfo::ShellType::None ? GunShellInfo::ShellType::Usual : newShellType;
    // A pooled shell still has the flags of its last flight; flightDistance was already cleared by
    // Disactivate.
    isExploded = false;
    wasSteered = false;
    Object().SetActive(true);
    // Brings back the parts that the last explosion hid.
    ShowParts(true);
    AnnounceOwnShot();
}

void Shell::Disactivate() {
    // A timer left running could end the shell's next flight, so timers go before it returns to
    // the pool.
    CancelTimed();
    flightDistance = 0;
    Object().SetActive(false);
    ShellPoolManager::ReturnToPool(*this);
}

void Shell::ShowParts(bool areShown) {
    for (const Ref<SceneObject>& part : PartForPredisactivate) {
        if (part) part->SetActive(areShown);
    }
}

void Shell::SetPositionAndRotation(const Vector3& position, const Quaternion& rotation) {
    Object().SetPosition(position);
    Object().SetRotation(rotation);
}

int Shell::GetUniqueKey() {
    // 0 means no key yet, so the counter is raised before it is read. The key stays with the
    // object through later flights.
    if (key == 0) key = ++*lastKey;
    return key;
}

bool Shell::IsMain() const { return ownerId == BattleController::MyPlayerId(); }
bool Shell::BotOwns() const { return BotDispatcher::IsBotId(ownerId); }
// True on one client for each shell: the player's own, or the master for a bot's. This keeps
// damage from being dealt once per client.
bool Shell::IsLocal() const { return IsMain() || (BotOwns() && BattleConnectManager::IsMasterClient()); }

std::string Shell::ToString() const {
    return fmt::format("Shell {{ shellName = {}, shellType = {}, ownerId = {} }}", shellName, NameOf(shellType),
                       ownerId);
}

void Shell::AnnounceOwnShot() const {
    if (IsLocal() && !BotOwns()) Dispatcher::Send(EventId::MyTankShots, EventInfo_I(static_cast<int>(shellType)));
}

// ---- Flight

void Shell::OnPhysicsStep() {
    // A spent shell stays active while it lingers, so steps still arrive.
    if (isExploded) return;
    // Checked before the move, so the last step may overshoot: with a limit of 100 and steps of 2,
    // a shell at 100 still flies to 102 and ends on the next step, without an explosion or a miss.
    if (flightDistance > maxDistance) return Disactivate();
    const Vector3 delta = CalculateDeltaPosForCurrentFrame();
    const float length = glm::length(delta);
    if (!CheckCollisions(delta, length)) Move(delta, length);
}

Vector3 Shell::CalculateDeltaPosForCurrentFrame() { return Object().Forward() * (speed * Time::FixedDelta()); }

void Shell::Move(const Vector3& deltaPos, float deltaPosLenght) {
    // The step was worked out before this turn, so a new direction counts from the next step on.
    RotateShell(victimId == NO_VICTIM ? nullptr : BattleController::FindVehicle(victimId), deltaPos);
    Object().Translate(deltaPos, Transform::Axes::World);
    flightDistance += deltaPosLenght;
}

void Shell::RotateShell(VehicleController* victim, const Vector3&) {
    // The copy that deals damage flies straight; only the others turn towards the victim.
    if (!victim || IsLocal()) return;
    // The flag limits the log to one entry per flight.
    if (!std::exchange(wasSteered, true)) Log::Error("Было произведено \"подруливание\" снаряда");
    Object().LookAt(victim->Object().Position());
}

// True means that the shell must not move in this step, because it exploded or waits in front of
// an obstacle.
bool Shell::CheckCollisions(const Vector3& deltaPos, float deltaPosLenght) {
    const Vector3 direction = Normalized(deltaPos);
    const std::optional<RayHit> hit = FindHit(direction, deltaPosLenght);
    if (!hit || !BattleController::CheckHit(hitMask, *hit)) return false;

    if (CrashTriggerBase* destructible = CrashTriggerBase::Of(*hit->collider)) {
        destructible->CallCrash(hit->collider.Get());
        // With something right behind it, the shell waits in front for the next step.
        const Vector3 gap = direction * SHELL_RADIUS;
        // Looks along what is left of the step: with a step of 2 and a hit at 0.5, the ray is 1.5
        // long. If the way is clear, the shell flies on through the broken object.
        if (!Physics::RayCast(hit->point + gap, Object().Forward(), deltaPosLenght - hit->distance, hitMask)) {
            return false;
        }
        Object().SetPosition(hit->point - gap);
        return true;
    }
    ExplosionWithColliderMarkAndShellParams(*hit, IsLocal() ? FindAndDamageTargets(*hit) : nullptr);
    return true;
}

std::optional<RayHit> Shell::FindHit(const Vector3& direction, float length) const {
    const Vector3 start = Object().Position();
    if (auto ahead = Physics::RayCast(start, direction, length, hitMask)) return ahead;
    // No ray finds the collider in which it starts: only the way back tells that the shell was inside one.
    auto behind = Physics::RayCast(start + direction * length, -direction, length, hitMask);
    // The shooter's own vehicle doesn't count, as a shell may start within its colliders.
    if (!behind || (ownerVehicle && &behind->collider->Object().Root() == &ownerVehicle->Object())) return {};
    // The way back meets the far side of the collider, but the explosion belongs where the shell
    // is.
    behind->point = start;
    return behind;
}

bool Shell::IsInsideSomeCollider() const {
    if (!ownerVehicle) return false;
    const VehicleController* target = ownerVehicle->Target(); // a gun may touch it, and hits it then
    return AimingCheckTools::IsShotPointInsideSomeOtherCollider(
        Object(), *ownerVehicle, hitMask, {&ownerVehicle->Object(), target ? &target->Object() : nullptr});
}

// ---- Damage

VehicleController* Shell::FindAndDamageTargets(const RayHit& hit) {
    VehicleController* victim = VehicleController::TryGetHitTarget(hit);
    const VehicleController* shooter = BattleController::FindVehicle(ownerId);
    if (!victim) {
        AnnounceMiss();
    } else if (shooter && !VehicleController::AreFriends(shooter, victim)) {
        // A friend, or a victim whose shooter is no longer found, takes no damage but is still
        // returned, so the effect plays on it.
        InflictDamage(*victim, hit, false);
    }
    return victim;
}

void Shell::AnnounceMiss() const {
    Dispatcher::Send(EventId::TankShotMissed, EventInfo_II(ownerId, static_cast<int>(shellType)));
}

int Shell::CalcShellDamage(VehicleController& hitVictim, bool isCritHit) {
    return hitVictim.CalcDamage(Damage, isCritHit);
}

int Shell::InflictDamage(VehicleController& hitVictim, const RayHit& hit, bool isCritHit) {
    const int damage = CalcShellDamage(hitVictim, isCritHit);
    const int id = hitVictim.PlayerId();
    // Sent in the victim's own space, so the point stays on the same spot of the vehicle while it
    // moves.
    ShellHitDispatcher::AccumulateDamage(id, ownerId, damage, hitVictim.Object().PointToLocal(hit.point), shellType,
                                         GetShellDistanceParam());
    if (hitVictim.IsMine()) return damage;

    // The shooter sees the health fall at once. The owner's value replaces this guess when it arrives.
    if (hitVictim.Armor() > 0) {
        const DamageMessage guess{id, damage, ownerId, shellType, 1, hit.point, GetShellDistanceParam()};
        Dispatcher::Send(EventId::TankTakesDamage, guess.ToPayload());
    }
    // The ratio touches only the guessed health, not the damage reported: armor 100, damage 30 and
    // a ratio of 0.5 leave 85.
    hitVictim.SetArmor(hitVictim.Armor() - Truncate(static_cast<float>(damage) * hitVictim.TakenDamageRatio()));
    // Read back from the vehicle, so the event tells what SetArmor really stored.
    Dispatcher::Send(EventId::TankHealthChanged, EventInfo_II(id, hitVictim.Armor()));
    return damage;
}

int Shell::GetShellDistanceParam() const {
    if (shellType == GunShellInfo::ShellType::SplashUsual) return AoeDistance;
    return shellType == GunShellInfo::ShellType::Drone ? ShootingDistance : 0;
}

// ---- Explosion

void Shell::ExplosionWithColliderMarkAndShellParams(const RayHit& hit, VehicleController* victim) {
    const BattleController* battle = BattleController::Instance();
    // Outside a battle there is no marker to ask, and the standard mark serves.
    const ColliderMark mark = battle ? battle->GetColliderMarker().GetMarkByCollider(*hit.collider) : ColliderMark();
    ExplodeAndLinger(mark, hit.point, LookRotation(hit.normal), victim);
}

void Shell::ForceExplosionWithColliderMarkAndShellParams() {
    // There is no hit to take a material, normal or victim from, so this explosion deals no damage
    // here.
    ExplodeAndLinger(ColliderMark::Standart(), Object().Position(), NO_ROTATION, nullptr);
}

void Shell::ExplodeAndLinger(ColliderMark mark, const Vector3& position, const Quaternion& rotation,
                             VehicleController* victim) {
    isExploded = true;
    PlayExplosionSound(mark, position);
    PlayEffect(victim != nullptr, mark.ColliderMaterial, position, rotation, victim);
    ShowParts(false);
    if (smoke) smoke->Stop();
    // Long enough for the whole series of sounds: 20 at 0.2 seconds need 4 seconds, while 5 need
    // only 1 and get the minimum of 2.5.
    After(std::max(static_cast<float>(blowSoundsQuantity) * blowSoundsInterval, SHORTEST_LINGERING),
          On<&Shell::Disactivate>(this));
}

// Unlike ExplodeAndLinger, this returns the shell to the pool at once, and the caller's flag picks
// metal or standard without asking the marker.
void Shell::Explosion(const Vector3& position, bool hitsVehicle, VehicleController* victim) {
    isExploded = true;
    PlayExplosionSound(ColliderMark::Standart(), position);
    PlayEffect(hitsVehicle, hitsVehicle ? ColliderMark::MaterialType::Metal : ColliderMark::MaterialType::Standart,
               position, NO_ROTATION, victim);
    Disactivate();
}

Shell::Impact Shell::ImpactOn(ColliderMark::MaterialType material) const {
    const auto orStandard = [&](const Template<SceneObject>& effect, const SoundSet& sounds) {
        // Effect and sounds fall back separately: wood with an effect but no sounds plays its own
        // effect with the standard sounds.
        return Impact{effect ? effect : hitTemplate, sounds.empty() ? BlowStandartSounds : sounds};
    };
    switch (material) {
        case ColliderMark::MaterialType::Ground: return orStandard(terrainHitTemplate, BlowGroundSounds);
        case ColliderMark::MaterialType::Wood: return orStandard(woodHitTemplate, BlowWoodSounds);
        case ColliderMark::MaterialType::Metal: return orStandard(metallHitTemplate, BlowMetalSounds);
        case ColliderMark::MaterialType::Rock: return orStandard(rockHitTemplate, BlowRockSounds);
        default: return {hitTemplate, BlowStandartSounds};
    }
}

SceneObject* Shell::PlayEffect(bool, ColliderMark::MaterialType materialType, const Vector3& position,
                               const Quaternion& rotation, VehicleController* victim) {
    // On a vehicle the effect hangs on the turret and turns with it; without a victim it stays in
    // the world.
    SceneObject* turret = victim ? victim->Turret() : nullptr;
    return EffectPoolDispatcher::GetFromPool(ImpactOn(materialType).effect, position, rotation, turret != nullptr,
                                             turret);
}

void Shell::PlayExplosionSound(ColliderMark mark, const Vector3& position) {
    // ExplodeAndLinger derives its waiting time from the same quantity and interval, so the two
    // must change together.
    SoundSeries{ImpactOn(mark.ColliderMaterial).sounds, blowSoundsQuantity, blowSoundsInterval, BlowSoundsVolumeCoeff}
        .Play(*this, nullptr, position);
}

Asset<AudioClip> Shell::ShotSound() const { return CollectionExtensions::GetRandomItemOrDefault(BlowStandartSounds); }

} // namespace game
