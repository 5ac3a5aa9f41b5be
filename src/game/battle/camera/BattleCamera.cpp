/*
 * Ties the battle view to the life of the player's own vehicle. Creation finds the main camera,
 * stores the pose and parent to return to, and waits for MainTankAppeared; the first Init then
 * subscribes to the other battle events. Their handlers choose the current CamState and set the
 * vehicle in view, the look point and the wanted field of view, which the motions of derived
 * cameras can build on.
 */
#include "game/battle/camera/BattleCamera.h"

#include "engine/content/Content.h"
#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "engine/render/Camera.h"
#include "engine/render/PostEffect.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/map/Map.h"
#include "game/battle/stats/StatTable.h"
#include "game/core/events/Dispatcher.h"
#include "game/input/Input.h"
#include "game/vehicles/VehicleController.h"
#include "game/world/effects/MapParticles.h"

namespace game {

using namespace engine;

void BattleCamera::OnCreated() {
    ClaimInstance();
    // The camera on this object or below is not yet running.
    mainCam = Object().GetBelow<Camera>();
    if (!mainCam) mainCam = Camera::Main();
    camTransform = &mainCam->Object();
    // Everything goes on this object, but only the sun shafts on the camera's own object, which
    // matters when the two are different objects.
    for (PostEffect* effect : Object().GetAll<PostEffect>()) effect->SetEnabled(false);
    for (PostEffect* effect : camTransform->GetAll<PostEffect>()) {
        if (effect->kind == PostEffect::Kind::SunShafts) effect->SetEnabled(false);
    }
    camStartPos = Object().Position();
    camStartRotation = Object().Rotation();
    camStartParent = Object().Parent();
    // Init sets myVehicle, which SwitchToMyVehicle reads on the same event, so Init has to run
    // first.
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&BattleCamera::Init>(this), 2);
}

void BattleCamera::OnDestroyed() {
    Unsubscribes();
    ReleaseInstance();
}

void BattleCamera::OnLateFrame() {
    // A lost connection takes the own vehicle away, and with it the hierarchy in which the camera hangs.
    if (wasInitialized && !myVehicle && camStartParent != Object().Parent()) Object().SetParent(camStartParent.Get());
}

void BattleCamera::Init() {
    myVehicle = BattleController::MyVehicle();
    ResetCameraParams();
    // The vehicle and the field of view are renewed at each appearance; the rest happens once, or
    // a reconnect would subscribe and copy the particles again.
    if (std::exchange(wasInitialized, true)) return;
    Listen(true);
    CopyCameraParticles();
    if (Map::HasInstance()) mainCam->farPlane = Map::Instance()->CameraClippingDistance();
}

void BattleCamera::Listen(bool isListening) {
    // One table serves both directions, so what is added here is also removed at the end; the
    // priority counts only when subscribing.
    const auto listen = [&](EventId id, const Dispatcher::EventSubscribeHandler& handler, int priority) {
        isListening ? Dispatcher::Subscribe(id, handler, priority) : Dispatcher::Unsubscribe(id, handler);
    };
    listen(EventId::ChangeZoomState, On<&BattleCamera::ChangeZoomState>(this), 3);
    listen(EventId::MyTankRespawned, On<&BattleCamera::SwitchToMyVehicle>(this), 4);
    listen(EventId::MainTankAppeared, On<&BattleCamera::SwitchToMyVehicle>(this), 4); // also the one under way
    listen(EventId::TankLeftTheGame, On<&BattleCamera::OnVehicleLeft>(this), 3);
    listen(EventId::TankKilled, On<&BattleCamera::OnVehicleKilled>(this), 2);
    listen(EventId::DeathAnimationDone, On<&BattleCamera::OnDeathAnimationDone>(this), 3);
    listen(EventId::TargetAimed, On<&BattleCamera::OnTargetAimed>(this), 3);
    listen(EventId::BattleEnd, On<&BattleCamera::OnBattleEnd>(this), 3);
}

void BattleCamera::Unsubscribes() {
    Dispatcher::Unsubscribe(EventId::MainTankAppeared, On<&BattleCamera::Init>(this));
    Listen(false);
}

void BattleCamera::CopyCameraParticles() {
    if (!MapParticles::HasInstance()) return;
    for (const auto& particles : MapParticles::Instance()->CameraParticles()) {
        if (!particles) continue;
        SceneObject& copy = Content::Instantiate(particles, &Object());
        copy.SetLocalPosition(particles->LocalPosition());
        copy.SetLocalRotation(particles->LocalRotation());
    }
}

void BattleCamera::SwitchToMyVehicle() {
    // GroundCamera may have hidden this vehicle, and its trigger handlers act only on the vehicle
    // in view, so it must be shown before the view moves on.
    if (vehicleInView && !vehicleInView->IsVisible()) vehicleInView->SetIsVisible(true);
    // Must precede the change of currentState, from which IsZoomed gets its answer.
    if (IsZoomed()) Dispatcher::Send(EventId::ChangeZoomState);
    killer = nullptr;
    currentState = &regularState;
    if (!myVehicle) return;
    vehicleInView = myVehicle;
    SetLookPoint(myVehicle->lookPoint.Get());
}

void BattleCamera::OnTargetAimed(EventId, const EventInfo* info) {
    const auto& aim = As<EventInfo_IIB>(info);
    if (aim.int1 == BattleController::MyPlayerId()) targetAimed = aim.bool1;
}

void BattleCamera::ChangeZoomState() {
    if (myVehicle) OnZoomBtn();
}

void BattleCamera::OnBattleEnd() {
    StopRoutines();
    // The parent comes before the pose: the start pose is kept in world terms and is set by
    // ReturnToStart once the camera hangs in its old place.
    Object().SetParent(camStartParent.Get());
    ReturnToStart();
}

void BattleCamera::ReturnToStart() {
    // The idle state has no motion, so nothing run through it moves the camera off the start pose.
    currentState = &idleState;
    MoveToStartPose();
    ResetCameraParams();
}

void BattleCamera::MoveToStartPose() {
    Object().SetPosition(camStartPos);
    Object().SetRotation(camStartRotation);
}

// Sets the current and the wanted angle together, so the view jumps and SetFOV has nothing left to
// do.
void BattleCamera::ResetCameraParams() { mainCam->fieldOfView = camFOV = defaultCamFOV; }

void BattleCamera::SetLookPoint(SceneObject* point) { lookPointTransform = point; }

void BattleCamera::SetFOV() {
    // With the default speed and a frame of 0.02 s a step is 5 degrees, so going from 60 to 10
    // takes ten frames.
    mainCam->fieldOfView = MoveTowards(mainCam->fieldOfView, camFOV, cameraZoomFOVChangeSpeed * Time::Delta());
}

void BattleCamera::CheckJoystickZoomBtn() {
    if (Brimvale::Input::GetButtonDown("Zoom") && myVehicle && !StatTable::OnScreen()) {
        Dispatcher::Send(EventId::ChangeZoomState);
    }
}

Routine BattleCamera::CameraToShotPoint() {
    while (myVehicle) {
        const Vector3 from = camTransform->Position();
        const Vector3 to = myVehicle->ShotPoint()->Position();
        // The gun's place is read anew each frame because the vehicle may move. At 500 m/s and
        // 0.02 s a step is 10 m: from 35 m away the distance goes 25, 15, 5, 0, and the flight
        // ends.
        if (glm::distance(from, to) <= 1) break;
        camTransform->SetPosition(MoveTowards(from, to, cameraZoomMoveSpeed * Time::Delta()));
        co_yield NextFrame;
    }
}

} // namespace game
