/*
 * Lets a mind work a robot: it creates the mind, loads the bot's consumables, runs the frames and
 * turns the upper body. The owner gets its mind in ReanimateBot, other clients get a dummy once
 * network set-up is done, and OnFrame waits until a mind, a network view and finished set-up are
 * there. Events about aiming and damage go to the base first and then to the mind. Turning ends in
 * TurnSpine, whichever way it was asked for.
 */
#include "game/battle/bots/vehicles/RobotBotController.h"

#include "engine/core/Time.h"
#include "engine/math/Angles.h"
#include "engine/math/Numbers.h"
#include "engine/rooms/NetworkView.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/bots/ai/BotBehaviour.h"
#include "game/battle/bots/ai/DummyTankBotAI.h"
#include "game/battle/bots/vehicles/BotBattleConsumable.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/InstantiationData.h"
#include "game/core/events/EventInfo.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/tools/clipmaker/ClipMakerBotAI.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/vehicles/robot/BaseComponentRobotVisualController.h"

namespace game {

using namespace engine;

BotBehaviours RobotBotController::SpawnedBehaviour() const { return instantiationData->AsBot().BotBehaviour; }

Task<> RobotBotController::OnNetworkInstantiate(MessageInfo info) {
    if (IsGone()) co_return;
    const auto setUp = StartTask(RobotController::OnNetworkInstantiate(info));
    co_yield Until(setUp);
    // The master leaves without a mind because ReanimateBot makes it there. Set-up may also have
    // ended without success, and then no dummy is created.
    if (!isInitialized || BattleConnectManager::IsMasterClient()) co_return;
    tankBotAI = &game::BotAI::Create<DummyTankBotAI>(*this, SpawnedBehaviour());
}

void RobotBotController::ReanimateBot() {
    if (ClipMakerData::TempData->ActiveClipMode) {
        tankBotAI = &game::BotAI::Create<ClipMakerBotAI>(*this, SpawnedBehaviour());
    } else {
        tankBotAI = &game::BotAI::Create<TankBotAI>(*this, SpawnedBehaviour());
    }
    // Mind and consumables are in place before the base reanimates the robot.
    TakeConsumables();
    RobotController::ReanimateBot();
}

void RobotBotController::SetupVehiclesSpeedParams() {
    RobotController::SetupVehiclesSpeedParams();
    // A percentage of the camera's speed: 120 with a value of 50 gives 60.
    SpineRotationSpeed = CameraRotationSpeed * data->spineRotationPercentagesSpeed / 100;
}

void RobotBotController::TakeConsumables() {
    const auto carried = BotEquipment::ConsumablesOf(PlayerId());
    if (!carried) return Log::Warning("instatiationData.VehicleData.consumables is Null  {}", Object().name);
    // InitBotConsumables only ever raises this flag, so it must be cleared before the slots are
    // built anew.
    HasSpeedConsumable = false;
    for (const BotConsumablesInfo& consumable : *carried) InitBotConsumables(consumable);
}

void RobotBotController::InitBotConsumables(const BotConsumablesInfo& botConsumable) {
    const auto info = ConsumableInfo::GetInfo(botConsumable.Id);
    if (!info || info->effects.empty()) return;
    // The first effect alone decides the type of the slot, which is why an empty list is turned
    // away above.
    const ConsumableEffectType type = DefineConsumableEffectType(info->effects.front());
    if (type == ConsumableEffectType::MoveSpeed) HasSpeedConsumable = true;
    // An id that is already there gets a new slot. A use still waiting in the old one holds only a
    // weak pointer and lapses once that slot is gone.
    consumables[info->id] = std::make_shared<BotBattleConsumable>(*this, info, botConsumable, type);
}

void RobotBotController::Respawn(Vector3 position, Quaternion rotation, bool restoreLife) {
    // A respawn that arrives before set-up is finished is dropped, not kept for later.
    if (isInitialized) RobotController::Respawn(position, rotation, restoreLife);
}

void RobotBotController::OnFrame() {
    if (!NetworkView() || !tankBotAI || !isInitialized) return;
    UpdateForNoComponentComponents();
    UpdateAnimatorRootMotion();
    // Copies stop here, so UpdateEffects runs only on the owner's client.
    if (!IsMine()) return tankBotAI->OthersBotUpdate();
    tankBotAI->MyBotUpdate();
    UpdateEffects();
}

void RobotBotController::OnDestroyed() {
    // Done before the base tears the vehicle down, while the id can still be read from the network
    // view.
    if (NetworkView()) BotDispatcher::WithdrawAnnouncement(NetworkView()->Id());
    if (tankBotAI) tankBotAI->OnBotDestroy();
    RobotController::OnDestroyed();
}

void RobotBotController::OnTargetAimed(EventId eventId, const EventInfo* info) {
    RobotController::OnTargetAimed(eventId, info);
    const auto& aim = As<EventInfo_IIB>(info);
    // Goes on only when bool1 is set and this bot, on its owner's client, is the one aimed at;
    // int2 then names the vehicle that aims.
    if (!aim.bool1 || aim.int1 != PlayerId() || !tankBotAI || !IsMine()) return;
    VehicleController* enemy = BattleController::FindVehicle(aim.int2);
    // The present target is skipped, so the behaviour reacts only to an enemy the mind is not
    // already dealing with.
    if (!enemy || enemy == tankBotAI->Target()) return;
    tankBotAI->CurrentBehaviour->ReactOnEnemyInAimingZone(*enemy);
    tankBotAI->OnTargetAimed();
}

void RobotBotController::OnVehicleTakesDamage(EventId eventId, const EventInfo* info) {
    RobotController::OnVehicleTakesDamage(eventId, info);
    if (tankBotAI) tankBotAI->OnBotTakesDamage(eventId, info);
}

// --- The upper body

void RobotBotController::TurretRotation() {
    if (!SpineRotateSystemIsOn()) return;
    const VehicleController* enemy = tankBotAI->Target();
    // Without an enemy the point lies ahead of the body, which brings the upper body back to the
    // front.
    RotateToPoint(enemy ? enemy->Object().Position() : Object().Position() + Object().Forward());
}

void RobotBotController::RotateToPoint(const Vector3& point) {
    RotateToDirection(Normalized(point - Turret()->Position()));
}

void RobotBotController::RotateToDirection(const Vector3& direction) {
    lastTurretLocalRotation = Turret()->LocalAngles().y;
    // The turret's backward axis serves as its right-hand side here. Flattening the direction
    // first keeps height differences out of the angle.
    const float toTheRight = glm::dot(Normalized(ProjectOnPlane(direction, UP)), -Turret()->Forward());
    // Zero when the direction stands square to that axis. A value of 0.5 is 60 degrees from the
    // axis and so 30 off, which limits the speed to 30 degrees a second and lets the turn run out
    // gently instead of overshooting.
    const float degreesOff = std::abs(Acos(toTheRight) * DEGREES_PER_RADIAN - 90);
    TurnSpine(toTheRight > 0, std::min(SpineRotationSpeed, degreesOff));
}

void RobotBotController::RotationClipMaker(bool throughRightSide) { TurnSpine(throughRightSide, SpineRotationSpeed); }

void RobotBotController::TurnSpine(bool toTheRight, float degreesPerSecond) {
    tankBotAI->TurretAxisControl = toTheRight ? 1 : -1;
    const float step = tankBotAI->TurretAxisControl * degreesPerSecond * Time::Delta();
    // The camera root takes the step and the visual takes the running total, so both must be fed
    // from the same step or the spine and the camera drift apart.
    currentCameraDeltaRotation += step;
    pointInHierarchyCameraRootForRotation->Rotate({0, step, 0});
    RobotVisualController->RotateSpineToValue(currentCameraDeltaRotation);
}

void RobotBotController::FastRotate(const Vector3& direction) {
    RobotVisualController->FastRotateLegsInDirect(direction, false);
}

} // namespace game
