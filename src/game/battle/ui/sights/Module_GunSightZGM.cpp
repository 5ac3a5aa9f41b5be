/*
 * Moves one sight between a resting place and an aimed enemy, and swaps its picture with the
 * state. In the Static state OnLateFrame drives it each frame to the default position or the kept
 * target; in the Target state the calls of ShowTargetGunSight do. Both paths go through
 * PositionFrom3DCameraToGUI for world points, which also decides whether the root is visible.
 * After an appearance or a respawn, instantlySetPosition makes the next static move a jump instead
 * of a glide.
 */
#include "game/battle/ui/sights/Module_GunSightZGM.h"

#include "engine/core/Time.h"
#include "engine/render/Camera.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/input/BattleDataRoot.h"
#include "game/ui/InterfaceCamera.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/aiming/AimingKeepTargetData.h"

namespace game {

using namespace engine;

namespace {

constexpr float SMOOTH_GUNSIGHT_MOVING_COEFF = 20; ///< of the remaining way, a second
// Interface units between the sight and its goal.
constexpr float MAX_DISTANCE_FOR_NOT_DETECTING_NEW_TARGET = 65;
constexpr float MAX_DISTANCE_FOR_SMOOTH_GUNSIGHT_MOVING = 2500;
constexpr float TARGET_IN_STACK_TIME_RELAIBLE_BOUNDARY = 0.1f; ///< seconds
constexpr float CAMERA_PSEUDO_FRAME_COEFF_SIZE = 0.1f;         ///< of the screen's width

} // namespace

void Module_GunSightZGM::OnCreated() {
    GunSightModule::OnCreated();
    Dispatcher::Subscribe(EventId::TankRespawned, On<&Module_GunSightZGM::OnTankRespawned>(this));
    MirrorStatTable();
    // The goal starts where the root stands, so the first lag is not measured from the origin.
    actualPosition = gunsightRoot->Position();
}

void Module_GunSightZGM::OnLateFrame() {
    const VehicleController* vehicle = BattleController::MyVehicle();
    if (vehicle && vehicle->IsMain() && state == States::Static) MoveStaticGunSightToDefaultPosition();
}

void Module_GunSightZGM::SetState(States newState) {
    // The pictures are touched only when the state really changes, so this may be called every
    // frame, as ShowTargetGunSight does.
    if (std::exchange(state, newState) == newState) return;
    gunsightActivePicture->SetActive(state == States::Target);
    gunsightDisactivePicture->SetActive(state == States::Static);
}

void Module_GunSightZGM::SetGunRootActive(bool visible) {
    if (std::exchange(gunRootVisible, visible) != visible) gunsightRoot->SetActive(visible);
}

Vector3 Module_GunSightZGM::PositionFrom3DCameraToGUI(const Vector3& point) {
    const Camera* view = Camera::Main();
    const Camera* screen = CurSceneGuiCamera();
    // Without both cameras the sight's own position is the answer: a glide towards it stays put,
    // and the visibility is left alone.
    if (!view || !screen) return gunsightRoot->Position();
    const Vector3 seen = view->WorldToViewport(point);
    // A negative z is behind the camera. Sideways a tenth of the screen is allowed beyond each
    // edge, so x may run from -0.1 to 1.1; the height is not tested.
    SetGunRootActive(seen.z >= 0 && seen.x >= -CAMERA_PSEUDO_FRAME_COEFF_SIZE &&
                     seen.x <= 1 + CAMERA_PSEUDO_FRAME_COEFF_SIZE);
    // At its own depth: the camera does not see its own plane.
    return {Vector2(screen->ViewportToWorld({seen.x, seen.y, 0})), gunsightRoot->Position().z};
}

void Module_GunSightZGM::ShowTargetGunSight(const Vector3& position, float /*distance*/) {
    SetState(States::Target);
    const Vector3 place = PositionFrom3DCameraToGUI(position);
    // Measured before the goal is renewed: it tells how far the root still is from the previous
    // goal.
    const float lag = glm::distance(actualPosition, gunsightRoot->Position());
    if (lag <= MAX_DISTANCE_FOR_NOT_DETECTING_NEW_TARGET) {
        actualPosition = place;
    } else {
        // While the root is far behind, a new goal is taken only once the held-back time exceeds
        // 0.1 s. With frames of 0.03 s three calls are held back and the fourth, at 0.12 s, gets
        // through. This keeps the sight from chasing a goal that jumps about.
        targetInStackTime += Time::Delta();
        if (targetInStackTime > TARGET_IN_STACK_TIME_RELAIBLE_BOUNDARY) {
            targetInStackTime = 0;
            actualPosition = place;
        }
    }
    // Too far to glide: the root jumps to the goal, be it the old or the new one.
    if (lag > MAX_DISTANCE_FOR_SMOOTH_GUNSIGHT_MOVING) {
        gunsightRoot->SetPosition(actualPosition);
    } else {
        Glide(actualPosition);
    }
}

void Module_GunSightZGM::ShowStaticGunSight(const Vector3& position) {
    // In the Target state the root belongs to ShowTargetGunSight, and two drivers would pull it
    // apart.
    if (state == States::Static) MoveStatic(PositionFrom3DCameraToGUI(position));
}

void Module_GunSightZGM::MoveStaticGunSightToDefaultPosition() {
    const AimingKeepTargetData& keep = BattleDataRoot::AimingKeepTarget();
    if (keep.IsActive() && keep.CurrentKeepTarget && keep.CurrentKeepTarget->Turret()) {
        MoveStatic(PositionFrom3DCameraToGUI(keep.CurrentKeepTarget->Turret()->Position()));
    } else {
        // Needed because following a kept target may have hidden the root when that target left
        // the screen.
        SetGunRootActive(true);
        MoveStatic(defaultPosition->Position());
    }
}

void Module_GunSightZGM::MoveStatic(const Vector3& place) {
    // The exchange uses the flag up, so only one move jumps and the next ones glide.
    if (std::exchange(instantlySetPosition, false)) {
        gunsightRoot->SetPosition(place);
    } else {
        Glide(place);
    }
}

void Module_GunSightZGM::Glide(const Vector3& place) {
    // The share grows with the frame time: at 0.02 s it is 0.4, so 100 units to go become 60.
    gunsightRoot->SetPosition(
        Lerp(gunsightRoot->Position(), place, Time::SmoothDelta() * SMOOTH_GUNSIGHT_MOVING_COEFF));
}

void Module_GunSightZGM::OnMainTankAppeared() {
    GunSightModule::OnMainTankAppeared();
    instantlySetPosition = true;
    SetGunRootActive(true);
}

void Module_GunSightZGM::OnAimChanged(GunSightModule::States aim) {
    // Translated by name, since the two enums number their values differently: Target is 1 in the
    // base and 2 here.
    SetState(aim == GunSightModule::States::Target ? States::Target : States::Static);
}

void Module_GunSightZGM::OnTankRespawned(EventId /*id*/, const EventInfo* info) {
    if (As<EventInfo_I>(info).int1 != BattleController::MyPlayerId()) return;
    // OnKilled hides the root but keeps the state, so a Target state from before the death is
    // cleared here.
    SetState(States::Static);
    instantlySetPosition = true;
    SetGunRootActive(true);
}

} // namespace game
