/*
 * Takes a robot from its spawn through looking around to death and respawn. OnNetworkInstantiate
 * prepares the visual controller, waits for the base class and then adds what depends on both,
 * such as speeds, root motion and the camera. While it lives, turns of the camera root are summed
 * up and passed to the spine as one total. Deadly damage takes away gravity and colliders, and
 * Respawn gives them back and sets the looking direction to zero. The total and the rotation of
 * the camera root describe the same turn, so they have to be changed together.
 */
#include "game/vehicles/robot/RobotController.h"

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/math/Rotations.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/Renderer.h"
#include "engine/rooms/RemoteCalls.h"
#include "game/audio/AudioDispatcher.h"
#include "game/audio/robot/HardCodeVolumeCoeffs.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/robot/BaseComponentLogicHierarchy.h"
#include "game/vehicles/robot/BaseComponentRobotVisualController.h"
#include "game/vehicles/robot/RobotsSpeedTable.h"
#include "game/world/effects/ClosableProcess.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

// ---- Spawn

Task<> RobotController::OnNetworkInstantiate(MessageInfo info) {
    // Tested before anything is registered, and again after the wait, because the spawn may be cut
    // off in between.
    if (IsSpawnCutOff()) co_return;
    // Registered ahead of the wait, so a call can find its handler while the base class is still
    // setting up. Just the owner may call it.
    RemoteCalls::Current().Register<&RobotController::Shoot>("Shoot", RemoteCalls::Callers::Owner);
    InitRobotVisualController();
    const auto baseSpawn = StartTask(VehicleController::OnNetworkInstantiate(info));
    co_yield Anyway(Until(baseSpawn));
    // The wait can end without a finished set-up, so isInitialized decides whether the rest may
    // run.
    if (!isInitialized || IsSpawnCutOff()) co_return; // a set-up that was cut off has said so

    SetupVehiclesSpeedParams();
    // The main player's body is smoothed between physics steps; all other robots go without.
    rb->interpolation = IsMain() ? RigidBody::Interpolation::Interpolate : RigidBody::Interpolation::None;
    // A mask that content left empty falls back to the terrain layer.
    if (*terrainLayer == 0) *terrainLayer = Layers::Terrain;
    CollectBodyBoundPoints();
    // From here on GetRootMotionController returns an object instead of null.
    rootMotionController.emplace(Object().GetBelow<Animator>());
    sphereColliderForOtherAiming = RobotVisualController->Object().Get<SphereCollider>();
    // This includes the bots that this player owns, whereas the camera below is for the main robot
    // alone.
    if (IsMine()) LogicHierarchy->GoToFreeRotation();
    if (IsMain()) {
        AttachBattleCamera();
        // Set at once here instead of waiting for UpdateAnimatorRootMotion.
        rootMotionController->IsMine = true;
    }
}

void RobotController::InitRobotVisualController() {
    if (!RobotsSpeeds) return Log::Error("The robot speed table is not bound to {}", Object().name);
    // The borders go in before Init. Without a speed table both are skipped, and the log names the
    // robot.
    RobotVisualController->SetSpeedBorders(RobotsSpeeds->GetRobotSpeedData(id));
    RobotVisualController->Init();
}

void RobotController::AttachBattleCamera() {
    // Cleared even when there is no camera to attach, so that the spine starts from zero.
    currentCameraDeltaRotation = 0;
    if (!BattleCamera::HasInstance()) return;
    SceneObject& camera = BattleCamera::Instance()->Object();
    camera.SetRotation(Object().Rotation());
    camera.SetParent(pointInHierarchyForCamera.Get());
    // Zeroed after the camera has its new parent, since a local position is measured from the
    // parent.
    camera.SetLocalPosition({});
}

void RobotController::RefreshRenderers() {
    VehicleController::RefreshRenderers();
    // All parts take their light from the spine. This has to be repeated after each refresh of the
    // renderers.
    for (const Ref<Renderer>& renderer : renderers) renderer->lightAnchor = RobotSpine;
}

void RobotController::Subscriptions() {
    VehicleController::Subscriptions();
    // Each subscription here needs its counterpart in Unsubscriptions: the handlers are bound to
    // this object and must not outlive it.
    Dispatcher::Subscribe(EventId::StartBurstFireWithPositionAndWeaponId,
                          On<&RobotController::OnStartBurstFireWithPositionAndWeaponId>(this));
    Dispatcher::Subscribe(EventId::ConsumableUsed, On<&RobotController::OnConsumableUsed>(this));
}

void RobotController::Unsubscriptions() {
    VehicleController::Unsubscriptions();
    Dispatcher::Unsubscribe(EventId::StartBurstFireWithPositionAndWeaponId,
                            On<&RobotController::OnStartBurstFireWithPositionAndWeaponId>(this));
    Dispatcher::Unsubscribe(EventId::ConsumableUsed, On<&RobotController::OnConsumableUsed>(this));
}

void RobotController::FillBotFields(RobotController& bot) const {
    using Robot = RobotController;
    // Assigns each listed member of this robot to the same member of the bot, from left to right.
    // A new content field has to be added to one of the lists below, or the bot keeps its own
    // value.
    const auto copy = [&](auto... fields) { ((bot.*fields = this->*fields), ...); };
    copy(&Robot::id, &Robot::VehicleClass, &Robot::data, &Robot::shotTemplate, &Robot::hitTemplate,
         &Robot::explosionTemplate, &Robot::lookPoint, &Robot::cameraEndPoint, &Robot::shootEffectPoints,
         &Robot::engineSound, &Robot::turretRotationSound, &Robot::shotSound, &Robot::blowSound, &Robot::explosionSound,
         &Robot::respawnSound, &Robot::weaponReloadSoundsLibrary, &Robot::maxSpeed, &Robot::centerOfMass,
         &Robot::continuousFire, &Robot::shotCorrection, &Robot::turretRotationSpeedQualifier,
         &Robot::rotationSpeedQualifier, &Robot::forCam);
    copy(&Robot::shaderEffectPlayers, &Robot::blueShaderAnimation, &Robot::redShaderAnimation,
         &Robot::greenShaderAnimation, &Robot::consumableIconEffectLibrary, &Robot::consumableIconEffectPoint,
         &Robot::gunHeatPerShot, &Robot::coolingSpeed, &Robot::shootOneHandStreakLength,
         &Robot::pointInHierarchyForCamera, &Robot::pointInHierarchyCameraRootForRotation, &Robot::CameraRotationSpeed,
         &Robot::LogicHierarchy, &Robot::RobotVisualController, &Robot::RobotsSpeeds,
         &Robot::SpecialPointsForAimingContainer, &Robot::RobotSpine, &Robot::RobotShotPoint, &Robot::cannonEnd,
         &Robot::InfoAboutShieldPoint, &Robot::PreDeathSound);
}

// ---- Looking

void RobotController::TurretRotation() {
    if (SpineRotateSystemIsOn()) CameraRootRotation();
}

void RobotController::CameraRootRotation() {
    const float turn = TurretAxisControl() * CameraRotationSpeed;
    // The sum is not wrapped: 350 and a turn of 20 give 370, not 10, so the spine gets a value
    // without a jump at a full circle.
    currentCameraDeltaRotation += turn;
    pointInHierarchyCameraRootForRotation->Rotate({0, turn, 0});
    // The spine receives the total, not the step, so a step it could not follow is made up for
    // later.
    RobotVisualController->RotateSpineToValue(currentCameraDeltaRotation);
}

void RobotController::ResetCameraRootHierarcy() {
    // Body, logic hierarchy and camera root face the same way again, which is what a total of 0
    // stands for.
    LogicHierarchy->Object().SetRotation(Object().Rotation());
    pointInHierarchyCameraRootForRotation->SetRotation(Object().Rotation());
    currentCameraDeltaRotation = 0;
}

// The spine's heading lies on its local x axis, the one LegMoverForwardOnly turns back as well.
float RobotController::GetCurrentTurretRotation() const { return RobotSpine->LocalAngles().x; }
Vector3 RobotController::LookDirection() const { return (ShotPoint() ? *ShotPoint() : Object()).Forward(); }

// ---- Death and respawn

void RobotController::VehicleTakeDeadlyDamage() {
    VehicleController::VehicleTakeDeadlyDamage();
    // The dead robot stays where it is, but nothing collides with it.
    SetSolid(false);
}

void RobotController::SetSolid(bool solid) {
    // Gravity and colliders are switched together; with gravity alone the body would drop through
    // the ground.
    rb->hasGravity = solid;
    for (const Ref<Collider>& collider : boundColliders) collider->SetEnabled(solid);
}

/// Nothing calls it: a death is told at once.
Routine RobotController::CallDeathEventWithDelay(int attackerId, ShellType shellType, float delayTime) {
    co_yield Seconds(delayTime);
    VehicleController::CallDeathEvent(attackerId, shellType);
}

void RobotController::Explode() {
    if (!isAvailable) return;
    VehicleController::Explode();
    // The member is emptied before the loop, so closing a process cannot disturb the list being
    // walked, and none is closed twice.
    for (const auto& process : std::exchange(onDeathClosableProcesses, {})) process->ForceClose();
    // An empty direction stops the legs, which would otherwise keep their last walking state.
    RobotVisualController->MoveInDirection({}, std::numeric_limits<float>::max());
}

void RobotController::PlayExplosionEffect() {
    EffectPoolDispatcher::GetFromPool(explosionTemplate, Object().Position(), FromEuler(0, 1, 0));
}

void RobotController::Respawn(Vector3 position, Quaternion rotation, bool restoreLife) {
    VehicleController::Respawn(position, rotation, restoreLife);
    // A robot whose spawn is not finished has no complete set-up to reset, so the steps below are
    // left out.
    if (!isInitialized) return;
    // Undoes what VehicleTakeDeadlyDamage switched off.
    SetSolid(true);
    ResetCameraRootHierarcy();
    RobotVisualController->ResetAllToDefault();
}

// ---- Sounds

void RobotController::PlayPreDeathSound() {
    AudioDispatcher::PlayClipAtPosition(PreDeathSound, Object().Position(), HardCodeVolumeCoeffs::PREDEATH_VOLUME_COEFF,
                                        &Object());
}

} // namespace game
