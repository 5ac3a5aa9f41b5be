/*
 * Runs the hangar camera as a small state machine on top of a free rotation. Page, vehicle and
 * module events choose the state and the zoom limits; OnLateFrame then advances an automatic move,
 * takes touches, eases the spin and applies it. The wrapper object holds the position and the
 * angles, while the camera child only changes its local z. That z is negative, so minCameraZoomZ
 * is the far limit and maxCameraZoomZ the near one.
 */
#include "game/hangar/HangarCameraController.h"

#include "engine/core/Time.h"
#include "engine/math/Angles.h"
#include "engine/math/Scalars.h"
#include "engine/render/Camera.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarVehicle.h"
#include "game/hangar/HangarVehicleCamParams.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/shop/bodykits/DecalShop.h"
#include "game/shop/modules/ModuleShop.h"
#include "game/shop/vehicles/VehicleShop.h"

namespace game {

using namespace engine;

void HangarCameraController::OnCreated() {
    using Self = HangarCameraController;
    ClaimInstance();
    if (Dispatcher::HasInstance()) {
        for (const EventId id : {EventId::TouchableAreaChanged, EventId::ResolutionChanged, EventId::PageChanged}) {
            Dispatcher::Subscribe(id, On<&Self::UpdateTouchableArea>(this));
        }
        Dispatcher::Subscribe(EventId::VipStatusUpdated, On<&Self::UseVipZoomRange>(this));
        Dispatcher::Subscribe(EventId::AfterHangarInit, On<&Self::UseVipZoomRange>(this));
        Dispatcher::Subscribe(EventId::ModuleSelected, On<&Self::OnModuleSelected>(this));
        Dispatcher::Subscribe(EventId::DecalSelected, On<&Self::OnDecalSelected>(this));
        Dispatcher::Subscribe(EventId::VehicleSelected, On<&Self::OnVehicleSelected>(this));
    }
    if (!GameFacts::IsGame(Game::Polvrek)) GUIPager::OnPageChange->Add(On<&Self::OnPageChange>(this));
    // Aimed once at the wrapper; as its child, the camera is carried along when the wrapper turns.
    cam->Object().LookAt(Object().Position());
}

void HangarCameraController::OnStarted() { initialPosition = Object().Position(); }

void HangarCameraController::OnDestroyed() {
    GUIPager::OnPageChange->Remove(On<&HangarCameraController::OnPageChange>(this));
    ReleaseInstance();
}

void HangarCameraController::OnLateFrame() {
    // Automatic moves come before the touches, so a pinch in the same frame can still cancel them.
    if (state == States::ZoomingOut && ZoomOut()) SetState(States::Orbiting);
    if (state == States::ReturningBackToOrbiting && MoveBackToOrbit()) SetState(States::Orbiting);

    const GUIPager::Page* page = GUIPager::ActivePage();
    // Without a dispatcher there are no page rules to obey, and the camera can always be turned.
    const bool isFree = !Dispatcher::HasInstance();
    if ((isFree || (page && page->AllowCamRotationControl())) && TouchControl())
        isCameraRotationUnderLazySystemControl = false;
    if (isDecalChopActive && isCameraRotationUnderLazySystemControl) {
        TurnToBackView();
    } else {
        // Covers a share of the remaining difference each frame: from 70 towards 10 with a step of
        // 0.02 seconds, the speed falls by 1.2 to 68.8.
        rotationSpeedX = Lerp(rotationSpeedX, defaultRotationSpeedX, Time::Delta());
        rotationSpeedY = Lerp(rotationSpeedY, defaultRotationSpeedY, Time::Delta());
    }
    if (isFree || (page && page->AllowCamRotation())) Rotate();
}

void HangarCameraController::SetState(States newState) {
    // Entering the same state again must not work out the return speeds anew, or the return would
    // slow down as the distance shrinks.
    if (newState == state) return;
    if (newState == States::ReturningBackToOrbiting) {
        wrapperMaxDistDelta = glm::distance(Object().Position(), initialPosition) / fromToOrbitApproachTime;
        // camInitialZ is positive and the camera's z negative, so their sum is the gap: 8 and -12
        // give 4 metres, or 2 metres a second over 2 seconds.
        camMaxDistDeltaZ = std::abs(camInitialZ + CameraZ()) / fromToOrbitApproachTime;
        // Half the time, so that the tilt is gone before the move ends.
        camToDefaultUpDeltaAngles = Angle(UP, Object().Up()) / (fromToOrbitApproachTime * 0.5f);
    }
    state = newState;
    if (logEnabled) Log::Error("State: {}", NameOf(state));
}

float HangarCameraController::CameraZ() const { return cam->Object().LocalPosition().z; }

void HangarCameraController::MoveCameraZ(float target, float speed) {
    Vector3 place = cam->Object().LocalPosition();
    place.z = MoveTowards(place.z, target, speed * Time::Delta());
    cam->Object().SetLocalPosition(place);
}

bool HangarCameraController::ZoomOut() {
    // Stops a little short of the far end: with -13 and -8 the target is -12.25.
    const float target = 0.85f * minCameraZoomZ + 0.15f * maxCameraZoomZ;
    if (!autoMaxZoom || Approximately(CameraZ(), target)) return true;
    MoveCameraZ(target, camMoveToMaxZoomSpeed);
    return false;
}

bool HangarCameraController::MoveHome() {
    Object().SetPosition(MoveTowards(Object().Position(), initialPosition, wrapperMaxDistDelta * Time::Delta()));
    const Vector3 rest = initialPosition - Object().Position();
    // This compares the squared distance, so a tolerance of 0.01 means within 0.1 metres.
    return glm::dot(rest, rest) < approximationTolerance;
}

bool HangarCameraController::MoveBackToOrbit() {
    const bool isHome = MoveHome();
    MoveCameraZ(-camInitialZ, camMaxDistDeltaZ);
    Vector3 angles = Object().Angles();
    angles.z = MoveTowardsAngle(angles.z, 0, camToDefaultUpDeltaAngles * Time::Delta());
    Object().SetAngles(angles);
    // The return is over only when position, distance and roll have all arrived; until then each
    // call goes on with all three.
    return isHome && std::abs(CameraZ() + camInitialZ) < approximationTolerance &&
           std::abs(DeltaAngle(angles.z, 0)) < approximationTolerance;
}

void HangarCameraController::TurnToBackView() {
    const float yaw = Object().Angles().y;
    // DeltaAngle measures across the 0/360 seam, so a yaw of 350 is 10 degrees off and already
    // counts as the back view.
    if (std::abs(DeltaAngle(yaw, 0)) <= BACK_VIEW_ENERGY_BLOCKS_CORRECT_ANGLE) return SetRotationSpeedY(0);
    // Slows down near the goal: 66 degrees a second at a yaw of 180, but 16 at 30. The 1.1 keeps
    // the speed above 0 all the way.
    const float speed = ENERGY_BLOCKS_CAMERA_CORRECT_RATATION_SPEED * (1.1f - std::abs(yaw - 180) / 180);
    // Takes the shorter way round: below 180 the yaw falls to 0, otherwise it rises to 360.
    SetRotationSpeedY(yaw < 180 ? -speed : speed);
}

void HangarCameraController::SetRotationSpeedY(float speed) {
    rotationSpeedY = speed;
    // The idle spin keeps its size and takes the new direction: after a swipe at -70, a default of
    // 10 becomes -10.
    defaultRotationSpeedY = std::abs(defaultRotationSpeedY) * Sign(speed);
}

void HangarCameraController::Rotate() {
    Vector3 angles = Object().Angles();
    angles.y += rotationSpeedY * Time::Delta();
    // Only the pitch is limited, by default to between 0 and 87 degrees; the yaw may go round
    // freely.
    angles.x = HelpTools::ClampAngle(angles.x + rotationSpeedX * Time::Delta(), static_cast<float>(minXAngle),
                                     static_cast<float>(maxXAngle));
    Object().SetAngles(angles);
}

void HangarCameraController::OnPageChange(const std::string& previous, const std::string& current) {
    isDecalChopActive = current == DecalShop::PAGE_NAME;
    if (previous == ModuleShop::PAGE_NAME) SetState(States::ReturningBackToOrbiting);
    if (current == ModuleShop::PAGE_NAME) {
        const Ref<HangarVehicle> inView = VehicleShop::HangarVehicleInView();
        const float nearest = inView && inView->CamParams ? inView->CamParams->minDistanceToVehicle : 0;
        // Remembers the distance to come back to, but never one nearer than the vehicle allows:
        // with a limit of -8, a camera at -5 returns to 8 and one at -10 to 10. Without parameters
        // the limit is 0 and the present distance is kept.
        camInitialZ = std::abs(CameraZ()) < std::abs(nearest) ? -nearest : -CameraZ();
        SetState(States::Approaching);
    }
    const Ref<HangarVehicle> installed = ProfileInfo::InstalledHangarVehicle();
    // Leaving the vehicle shop restores the near limit of the installed vehicle, as the last one
    // viewed there may have been another.
    if (previous == VehicleShop::PAGE_NAME && installed && installed->CamParams) {
        maxCameraZoomZ = installed->CamParams->minDistanceToVehicle;
        SetState(States::ZoomingOut);
    }
}

void HangarCameraController::OnVehicleSelected() {
    const Ref<HangarVehicle> inView = VehicleShop::HangarVehicleInView();
    if (!inView) return;
    // Removing the handler first keeps a single subscription when the same vehicle is selected
    // again.
    inView->CamParamsLoaded.Remove(On<&HangarCameraController::OnCamParamsLoaded>(this));
    inView->CamParamsLoaded.Add(On<&HangarCameraController::OnCamParamsLoaded>(this));
    // Ends an earlier Homing, so that two of them don't move the wrapper in the same frame.
    StopRoutines();
    Start(Homing());
}

Routine HangarCameraController::Homing() {
    while (!MoveHome() && GUIPager::ActivePageName() == GUIPager::MAIN_MENU) co_yield NextFrame;
}

void HangarCameraController::OnCamParamsLoaded(HangarVehicleCamParams* camParams) {
    if (logEnabled) Log::Error("OnCamParamsLoaded()");
    if (!camParams) return Log::Error("camParams == null");
    FindLookPoints();
    maxCameraZoomZ = camParams->minDistanceToVehicle;
    StartTask(ZoomOutSoon());
}

Task<> HangarCameraController::ZoomOutSoon() {
    co_yield RealSeconds(camMoveToMaxZoomDelay);
    // The armory may have been opened during the delay; its state must not be replaced by the
    // zoom.
    if (state != States::Approaching) SetState(States::ZoomingOut);
}

void HangarCameraController::FindLookPoints() {
    // Assumed true until one of the five modules lacks its point; OnModuleSelected does nothing
    // unless all were found.
    isCamLookPointsFound = true;
    for (const ModuleType type :
         {ModuleType::Cannon, ModuleType::Tracks, ModuleType::Armor, ModuleType::Engine, ModuleType::Reloader}) {
        camLookTransforms[type] = CamLookTransform(type);
        if (!camLookTransforms[type].lookTransform) isCamLookPointsFound = false;
    }
}

void HangarCameraController::OnModuleSelected() {
    const ModuleShop* shop = ModuleShop::Instance();
    const auto now = static_cast<float>(Time::Now());
    // The time check drops a second selection event that arrives at the same moment as the last
    // one handled.
    if (!shop || !shop->ModuleInViewData() || !isCamLookPointsFound ||
        HelpTools::Approximately(now, lastModuleClickedTime, 1e-6f))
        return;
    rotationSpeedX = 0;
    rotationSpeedY = 0;
    SetState(States::Approaching);
    lastModuleClickedTime = now;
}

void HangarCameraController::UseVipZoomRange() {
    if (!GameFacts::IsGame(Game::Polvrek) || !ProfileInfo::IsPlayerVIP()) return;
    // By default the range becomes -10 to -4.2. Camera parameters that load later replace the near
    // end only.
    minCameraZoomZ = minCameraZoomZVip;
    maxCameraZoomZ = maxCameraZoomZVip;
}

} // namespace game
