/*
 * Carries a hit from the roll of its damage to the victim's armour. A shell hit reaches the
 * vehicles as an event; the victim fills in distance and world point and sends it on as damage
 * taken. Where the victim is owned, its armour is lowered, the result published and the kill
 * counted. Both steps drop hits on others and on a vehicle that is already doomed.
 */
#include "game/vehicles/VehicleController.h"

#include "engine/math/Numbers.h"
#include "engine/math/Rotations.h"
#include "engine/random/Random.h"
#include "game/battle/flow/NewbieProtection.h"
#include "game/battle/net/TankData.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/weapons/shells/DamageMessage.h"
#include "game/weapons/shells/Shell.h"
#include "game/weapons/shells/ShellPoolManager.h"

namespace game {

using namespace engine;

namespace {

// Each hit draws its damage between them
constexpr float RANDOM_DAMAGE_RATIO_LOWER_BOUND = 0.9f;
constexpr float RANDOM_DAMAGE_RATIO_UPPER_BOUND = 1.1f;

} // namespace

// An attack of 50 with a draw of 0.9 and a ratio of 1 gives 45; the lower limit of 1 means that
// even the weakest hit counts.
int VehicleController::CalcDamage(int attack, bool critHit) const {
    if (VehicleInfo() && VehicleInfo()->isIgnoringCritHits) critHit = false;
    float damage = static_cast<float>(attack);
    if (data->newbie) damage /= NewbieProtection::NEWBIE_DAMAGE_RATIO;
    damage *= Random::Range(RANDOM_DAMAGE_RATIO_LOWER_BOUND, RANDOM_DAMAGE_RATIO_UPPER_BOUND);
    damage *= critHit ? *GameData::critDamageRatio : *GameData::normDamageRatio;
    return std::max(Truncate(damage), 1);
}

void VehicleController::OnShellHit(EventId, const EventInfo* info) {
    DamageMessage hit = DamageMessage::FromPayload(info);
    if (hit.victimId != PlayerId() || Object().IsDoomed()) return;
    const bool hasDistance = hit.shellType == ShellType::Drone || hit.shellType == ShellType::SplashUsual;
    hit.distance = hasDistance ? hit.distance.value_or(0) : 0;
    // The point arrives in the victim's own coordinates, so a copy that stands a little elsewhere
    // still gets the hit at the same spot of its hull.
    hit.point = Object().PointToWorld(hit.point);
    Dispatcher::Send(EventId::TankTakesDamage, hit.ToPayload());
    if (IsMine()) SendNewArmorForAllWithNetwork();
}

void VehicleController::OnVehicleTakesDamage(EventId, const EventInfo* info) {
    // A removed bot lives until the end of the frame, but the others have been told that it is gone.
    if (!IsMine() || Object().IsDoomed()) return;
    const DamageMessage hit = DamageMessage::FromPayload(info);
    if (hit.victimId != PlayerId()) return;

    const int damage = Truncate(static_cast<float>(hit.damage) * TakenDamageRatio());
    // A hit of 25 at a ratio of 0.5 is cut from 12.5 to 12, so armour of 100 falls to 88. The
    // subtraction runs in double, where a huge damage can't overflow an int.
    SetArmor(Truncate(static_cast<double>(Armor()) - damage));
    Dispatcher::Send(EventId::TankDamageCalculated, EventInfo_U({hit.victimId, damage, hit.hits, hit.shellType}));
    if (damage > 0) {
        Dispatcher::Send(EventId::TankDamageApplied,
                         EventInfo_U({hit.victimId, damage, hit.attackerId, hit.shellType, hit.point}),
                         Dispatcher::EventTargetType::ToAll);
    }
    SendNewArmorForAllWithNetwork();
    CountKillIfDestroyed(hit); // it explodes inside this call
    Dispatcher::Send(EventId::TankHealthChanged, EventInfo_II(PlayerId(), Armor()));
    if (IsMain()) OurVehicleTakeDamage();
}

void VehicleController::SendNewArmorForAllWithNetwork() const { Publish(KeyForHealth, Armor()); }

Task<> VehicleController::DoShellExplosionAsync(ShellType shellType, Vector3 position) {
    const std::string name = GunShellInfo::GetShellInfoForType(shellType).shellTemplateName;
    const auto shell = StartTask(ShellPoolManager::GetShell(name, Vector3(), NO_ROTATION));
    co_yield Until(shell);
    shell.Result()->Explosion(position, true, this);
}

} // namespace game
