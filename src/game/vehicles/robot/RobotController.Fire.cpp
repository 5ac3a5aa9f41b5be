// A robot's shot. Which arm fires it: RobotController.WhichArm.cpp.
#include "game/vehicles/robot/RobotController.h"

#include "engine/core/Log.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/battle/ui/buttons/FireButtonBase.h"
#include "game/core/events/Dispatcher.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/vehicles/robot/BaseComponentRobotVisualController.h"
#include "game/weapons/aiming/IAimingController.h"
#include "game/weapons/guns/Weapon.h"
#include "game/weapons/super/SuperWeapon.h"

namespace game {

using namespace engine;

SceneObject* RobotController::WeaponInRightHandShotPoint() const {
    return RobotVisualController->GetWeaponInRightHandShotPoint();
}

SceneObject* RobotController::WeaponInLeftHandShotPoint() const {
    return RobotVisualController->GetWeaponInLeftHandShotPoint();
}

SceneObject* RobotController::GetShotPoint(const BattleItem& weapon) const {
    // A super weapon is the one kind that has a point of its own here; for anything else the
    // mistake is logged and the ordinary shot point serves.
    if (!dynamic_cast<const SuperWeapon*>(&weapon)) {
        Log::Error("Unknown {} for shot points!", "BattleItem");
        return ShotPoint();
    }
    // The path is searched when content has set no point, and the result is kept for later calls.
    // A renamed node in the model breaks this lookup.
    if (!superWeaponPoint) superWeaponPoint = FindShotPoint("Body/Pelvis/SpineUP/SpineAnim/FX_Point_Head");
    return superWeaponPoint.Get();
}

bool RobotController::PrimaryFire() {
    MarkActivity();
    Weapon* weapon = GetWeapon(DefaultShellType());
    // Clip mode lets a weapon fire before it is ready, but a missing weapon still ends the
    // attempt. False means that no shot was registered and no hand was chosen.
    if (!weapon || (!weapon->IsReady() && !ClipMakerData::TempData->ActiveClipMode)) return false;
    if (IsMain()) {
        if (FireButtonBase* button = BattleGUI::FireButton(DefaultShellType())) button->SimulateReloading();
    }
    weapon->RegisterShot();
    // The choice advances the streak, so it is made once per shot and stored; StartBurst sends the
    // stored hand, and the copies then fire the same one.
    lastWeaponHandId = ChooseHandForFire();
    FireFromHand(lastWeaponHandId);
    return true;
}

void RobotController::FireFromHand(WeaponHand hand) {
    switch (hand) {
        case WeaponHand::Left: return RobotVisualController->UseLeftWeapon();
        case WeaponHand::Right: return RobotVisualController->UseRightWeapon();
        // WeaponHand::None ends up here, as does an unknown number received in an event.
        default: return Log::Error("Incorrect hand id for shooting: {}", NameOf(hand));
    }
}

/// A robot is never in a burst, so each of its shots comes here.
void RobotController::StartBurst() {
    // The order of the numbers is a contract with OnStartBurstFireWithPositionAndWeaponId:
    // shooter, target, hand, then the target position.
    Dispatcher::Send(EventId::StartBurstFireWithPositionAndWeaponId,
                     EventInfo_IIIV(PlayerId(), TargetId(), static_cast<int>(lastWeaponHandId), TargetPosition()),
                     Dispatcher::EventTargetType::ToAll);
}

void RobotController::OnStartBurstFireWithPositionAndWeaponId(EventId, const EventInfo* info) {
    const auto& shot = As<EventInfo_IIIV>(info);
    // The shooter's own robot has already fired in PrimaryFire and would fire twice without the
    // IsMine test. Without an aiming controller the shot is not shown, since its target could not
    // be set.
    if (shot.int1 != PlayerId() || IsMine() || !isAvailable || !aimingController) return;
    MarkActivity();
    // Target and hit position are set before the hand fires, so that this shot starts with the aim
    // that the shooter sent.
    aimingController->SetTarget(BattleController::FindVehicle(shot.int2));
    aimingController->SetHitInTargetPosition(shot.vector);
    FireFromHand(static_cast<WeaponHand>(shot.int3));
}

void RobotController::OnShellHit(EventId eventId, const EventInfo* info) {
    VehicleController::OnShellHit(eventId, info);
    PlayShellHitSound(info);
}

} // namespace game
