#include "game/vehicles/robot/RobotController.h"

#include "engine/core/Log.h"
#include "engine/math/Rotations.h"
#include "engine/physics/Physics.h"
#include "game/audio/AudioDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/battle/ui/buttons/FireButtonBase.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/vehicles/robot/BaseComponentRobotVisualController.h"
#include "game/weapons/aiming/IAimingController.h"
#include "game/weapons/guns/Weapon.h"
#include "game/weapons/shells/DamageMessage.h"
#include "game/weapons/super/SuperWeapon.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

namespace {

constexpr float SHELL_BLOW_VOLUME = 1.2f;

} // namespace

SceneObject* RobotController::WeaponInRightHandShotPoint() const {
    return RobotVisualController->GetWeaponInRightHandShotPoint();
}

SceneObject* RobotController::WeaponInLeftHandShotPoint() const {
    return RobotVisualController->GetWeaponInLeftHandShotPoint();
}

SceneObject* RobotController::GetShotPoint(const BattleItem& weapon) const {
    if (!dynamic_cast<const SuperWeapon*>(&weapon)) {
        Log::Error("Unknown {} for shot points!", "BattleItem");
        return ShotPoint();
    }
    if (!superWeaponPoint) superWeaponPoint = FindShotPoint("Body/Pelvis/SpineUP/SpineAnim/FX_Point_Head");
    return superWeaponPoint.Get();
}

bool RobotController::PrimaryFire() {
    MarkActivity();
    Weapon* weapon = GetWeapon(DefaultShellType());
    if (!weapon || (!weapon->IsReady() && !ClipMakerData::TempData->ActiveClipMode)) return false;
    if (IsMain()) {
        if (FireButtonBase* button = BattleGUI::FireButton(DefaultShellType())) button->SimulateReloading();
    }
    weapon->RegisterShot();
    lastWeaponHandId = ChooseHandForFire();
    FireFromHand(lastWeaponHandId);
    return true;
}

/// The hands take turns; one that does not see the target leaves its shot to the other.
WeaponHand RobotController::ChooseHandForFire() {
    const bool prefersLeft = shootsLeftRightControlValue <= 0;
    const bool canFire =
        !aimingController || !aimingController->Target() ||
        (prefersLeft ? aimingController->IsLeftHendSeeTarget() : aimingController->IsRightHandSeeTarget());
    canFire ? IncrementCurrentShootStreak() : ResetCurrentShootStreak();
    if (std::abs(shootsLeftRightControlValue) > shootOneHandStreakLength) SwitchShootHand();
    return prefersLeft == canFire ? WeaponHand::Left : WeaponHand::Right;
}

void RobotController::IncrementCurrentShootStreak() {
    shootsLeftRightControlValue += shootsLeftRightControlValue >= 0 ? 1 : -1;
}
void RobotController::ResetCurrentShootStreak() {
    shootsLeftRightControlValue = shootsLeftRightControlValue >= 0 ? 1 : -1;
}
void RobotController::SwitchShootHand() { shootsLeftRightControlValue = shootsLeftRightControlValue >= 0 ? -1 : 1; }

void RobotController::FireFromHand(WeaponHand hand) {
    switch (hand) {
        case WeaponHand::Left: return RobotVisualController->UseLeftWeapon();
        case WeaponHand::Right: return RobotVisualController->UseRightWeapon();
        default: return Log::Error("Incorrect hand id for shooting: {}", NameOf(hand));
    }
}

/// A robot is never in a burst, so each of its shots comes here.
void RobotController::StartBurst() {
    Dispatcher::Send(EventId::StartBurstFireWithPositionAndWeaponId,
                     EventInfo_IIIV(PlayerId(), TargetId(), static_cast<int>(lastWeaponHandId), TargetPosition()),
                     Dispatcher::EventTargetType::ToAll);
}

void RobotController::OnStartBurstFireWithPositionAndWeaponId(EventId, const EventInfo* info) {
    const auto& shot = As<EventInfo_IIIV>(info);
    if (shot.int1 != PlayerId() || IsMine() || !isAvailable || !aimingController) return;
    MarkActivity();
    aimingController->SetTarget(BattleController::FindVehicle(shot.int2));
    aimingController->SetHitInTargetPosition(shot.vector);
    FireFromHand(static_cast<WeaponHand>(shot.int3));
}

void RobotController::OnShellHit(EventId eventId, const EventInfo* info) {
    VehicleController::OnShellHit(eventId, info);
    const DamageMessage hit = DamageMessage::FromPayload(info);
    if (hit.victimId != PlayerId()) return;
    AudioDispatcher::PlayClipAtPosition(blowSound, Object().PointToWorld(hit.point), SHELL_BLOW_VOLUME);
}

// ---- Hit-scan shots

void RobotController::Shoot(int victimId, Vector3 position, int damage) {
    if (!isAvailable || !CannonEnd() || !ShotPoint()) return;
    const Vector3 muzzle = CannonEnd()->Position();
    if (IsVisible()) DrawShoot();
    AudioDispatcher::PlayClipAtPosition(shotSound, muzzle);

    VehicleController* victim = BattleController::FindVehicle(victimId);
    Vector3 hitPoint;
    if (victim) {
        hitPoint = victim->Object().PointToWorld(position);
    } else {
        Dispatcher::Send(EventId::TankShotMissed, EventInfo_II(PlayerId(), 0));
        const auto hit = Physics::RayCast(ShotPoint()->Position(), CannonEnd()->Forward(), MaxAimDistance(), hitMask);
        if (!hit) return;
        hitPoint = hit->point;
    }
    const Vector3 shownPoint = IsMine() ? MoveTowards(hitPoint, muzzle, shotCorrection) : hitPoint;
    const auto& effect = !(tankHitTemplate && terrainHitTemplate) ? hitTemplate
                         : victim                                 ? tankHitTemplate
                                                                  : terrainHitTemplate;
    EffectPoolDispatcher::GetFromPool(effect, shownPoint, NO_ROTATION);
    if (!victim) return MissedShootSoundPlay(shownPoint);

    AudioDispatcher::PlayClipAtPosition(blowSound, hitPoint);
    if (!victim->IsAvailable() || AreFriends(this, victim)) return;
    const DamageMessage hit{victimId, damage, PlayerId(), DefaultShellType(), 1, shownPoint};
    Dispatcher::Send(EventId::TankTakesDamage, hit.ToPayload());
    if (victim->IsMine()) victim->SendNewArmorForAllWithNetwork();
}

void RobotController::DrawShoot() {
    const auto flashAt = [&](SceneObject& point) {
        EffectPoolDispatcher::GetFromPool(shotTemplate, point.Position(), point.Rotation(), true, &point,
                                          GameData::IsGame(Game::Polvrek));
    };
    if (shootEffectPoints.empty()) return flashAt(*CannonEnd());
    for (const Ref<SceneObject>& point : shootEffectPoints) flashAt(*point);
}

} // namespace game
